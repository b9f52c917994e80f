/*
 * Runs a message dialog from opening to closing. Open() fills in texts, buttons and added rows,
 * opens the window and starts settle(), which decides on scrolling once the layout is known. Fixed
 * buttons, attached buttons and the back key all end in onButtonClicked(), which hands the id to
 * the action. An opening is over only when close() has run to its end; an Open() before that
 * throws.
 */
#include "client/framework/dialog/BasicMessageDialog.h"

#include "client/framework/dialog/WindowAction.h"
#include "client/framework/text/Kinsoku.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/sound/Sound.h"
#include "engine/asset/Blueprint.h"
#include "engine/ui/Button.h"
#include "engine/ui/GridGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(BasicMessageDialog, _windowRoot, _popup, _bodyContent, _iconList, _iconBlueprint, _template, _title, _message, _scroll,
       _buttons, _frameImage, _buttonImages, _frameDefault, _frameTournament, _buttonDefault, _buttonTournament)
STORED(BasicMessageDialogAccessor, _attachButtons)

// The last button is the next thing to tap.
constexpr Color NEXT = Color::Bytes(0x2f, 0xd6, 0x8a), OTHER_WAY = Color::Bytes(0x4a, 0x62, 0xa3);
constexpr float TOP = 24, TOP_BELOW_TITLE = 90;        // what is free above the text

void BasicMessageDialog::OnCreated() {
    _windowRoot->Owner()->SetActive(false);
    // A button's id is its index in _buttons, and that is the number the action receives.
    for (int id = 0; id < int(_buttons.size()); ++id) connect(_buttons[id], id);
    if (_template) _template->SetActive(false);
}

void BasicMessageDialog::connect(Ref<Button> button, int id) {
    button->Clicked.Add(Callback<>(this, [this, id] { onButtonClicked(id); }));
}

void BasicMessageDialog::Open(Opening how) {
    if (_isOpened) throw std::logic_error("既にオープン中です");
    _isLoading = true;
    // Old rows and attached buttons go before the new rows come in. The other way round, the new
    // rows would be destroyed at once.
    ClearContents();
    AddContents(how.addContents);
    _isOpened = true;
    Owner()->SetActive(true);
    _action = how.action;
    _backKeyId = how.backKey;
    _autoClose = how.autoClose;
    _popup->SetBackKeyMessageTransferObject(Owner());
    Owner()->Place().SetHeight(float(std::clamp(how.height, MIN_HEIGHT, MAX_HEIGHT)));

    ChangeDesign(how.option);
    _title->SetText(how.title);
    if (_frameImage) _frameImage->Owner()->SetActive(!how.title.empty());
    if (_scroll) {
        auto& place = _scroll->Place();
        // Only the upper edge moves, to 24 units below the top without a title and 90 with one.
        place.SetOffsets(place.OffsetMin(), {place.OffsetMax().x, how.title.empty() ? -TOP : -TOP_BELOW_TITLE});
    }
    setButtons(how.buttons);
    if (_bodyContent) {
        // The body hangs from the top, or sits in the middle with valign. Anchors and pivot get
        // the same height, so position 0 fits both.
        const float top = how.option.valign ? 0.5f : 1;
        _bodyContent->Place().SetAnchors({0, top}, {1, top});
        _bodyContent->Place().SetPivot({0, top});
        _bodyContent->Place().SetAnchoredPosition({});
    }
    _message->SetAlign(how.option.leftalign ? Alignment::MIDDLE_LEFT : Alignment::MIDDLE_CENTER);
    _message->SetLineSpacing(how.option.lineSpacing);
    _message->Owner()->SetActive(!how.message.empty());
    // "Done\n\n" is cut after index 3. If there is nothing but line breaks, npos + 1 is 0 and the
    // whole text goes.
    if (_rows.empty()) how.message.erase(how.message.find_last_not_of('\n') + 1);    // an empty last line would move the others up
    GetOrAdd<Kinsoku>(_message->Owner())->SetText(how.message);

    _windowRoot->Open();
    Start(settle());
}

// Labels go to the buttons in order, and buttons without one are hidden. With two labels, button 1
// gets the NEXT colour and button 0 the other.
void BasicMessageDialog::setButtons(const std::vector<std::string>& labels) {
    for (std::size_t i = 0; i < _buttons.size(); ++i) {
        _buttons[i]->Owner()->SetActive(i < labels.size());
        if (auto image = _buttons[i]->Owner()->Get<Image>()) image->SetColor(i + 1 == labels.size() ? NEXT : OTHER_WAY);
        if (auto label = _buttons[i]->Owner()->GetFirstBelow<Text>(Among::ALL)) label->SetText(i < labels.size() ? labels[i] : "");
    }
}

// The body scrolls only if it is taller than its window, which is known once the layout has settled. It's read from its first line on, unless
// all of its lines are seen and only its margins aren't.
Routine BasicMessageDialog::settle() {
    constexpr float MARGINS = 16;
    for (int frame = 0; frame < 3; ++frame) co_await NextFrame;
    if (_scroll) {
        // With 10 units hidden the body can be scrolled but isn't moved; with 40 it is also set to
        // its top.
        _scroll->SetVertical(_scroll->Hidden().y > 0);
        if (_scroll->Hidden().y > MARGINS) _scroll->SetNormalizedPosition({0, 1});
    }
    _isLoading = false;
}

void BasicMessageDialog::onButtonClicked(int id) {
    // The action is taken out before it is called, so a second tap while the dialog closes doesn't
    // answer again.
    if (_action && !_isLoading) std::exchange(_action, {})(id);
    if (_autoClose) Close();
}

void BasicMessageDialog::Close() {
    // Further calls during the closing do nothing, so it runs once for an opening.
    if (_closing.IsFree() && _isOpened) Start(close());
}

Routine BasicMessageDialog::close() {
    const auto closing = _closing.Take();
    co_await Seconds(0.2);
    co_await Until([this] { return !_windowRoot->IsBusy(); });    // it may still open
    _windowRoot->Close();
    co_await Until([this] { return !_windowRoot->IsBusy(); });
    ResetIconList();
    // Set last, so that no new opening can begin while the window is still closing.
    _isOpened = false;
}

void BasicMessageDialog::OnBackKeyRecieved() {
    // A negative id means that the back key answers nothing; otherwise it acts like a tap on the
    // button with that id.
    if (_backKeyId < 0) Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG);
    else onButtonClicked(_backKeyId);
}

// ---- What a single opening adds ------------------------------------------------------------------------------------

void BasicMessageDialog::AttachButton(int id, Ref<Button> button) {
    // Ids below the number of fixed buttons are taken: with three of them, the first free one is
    // 3.
    if (id < int(_buttons.size()) || _attachedButtons.contains(id))
        throw std::invalid_argument("登録済みのボタンIDが指定されました");
    _attachedButtons[id] = button;
    connect(button, id);
}

void BasicMessageDialog::ClearContents() {
    for (auto row : std::exchange(_rows, {})) Destroy(row);
    _attachedButtons.clear();
}

// The dialog takes the rows over: they are destroyed by ClearContents() at the next opening, not
// at closing. Null rows are skipped.
void BasicMessageDialog::AddContents(const std::vector<Ref<Object>>& rows) {
    for (auto row : rows) {
        if (!row) continue;
        row->SetParent(_bodyContent, Keep::LOCAL);
        _rows.push_back(row);
    }
}

// New icons join those already there; close() removes them through ResetIconList().
void BasicMessageDialog::SetIconList(const std::vector<std::shared_ptr<Sprite>>& sprites, int width, int height) {
    if (!_iconList) return;
    _iconList->Owner()->SetActive(!sprites.empty());
    _iconList->SetCellSize({float(width), float(height)});
    for (auto& sprite : sprites) {
        const auto icon = Spawn(*_iconBlueprint, _iconList->Owner());
        Qm::ShowSprite(icon->Get<Image>(), sprite);
        icon->SetActive(true);
        _icons.push_back(icon);
    }
}

void BasicMessageDialog::ResetIconList() {
    for (auto icon : std::exchange(_icons, {})) Destroy(icon);
}

void BasicMessageDialog::ChangeDesign(const MessageDialog::Option& option) {
    _title->SetColor(option.isTournament ? Color{1, 1, 1} : Color{0, 0, 0});
    if (_frameImage) _frameImage->SetSprite(option.isTournament ? _frameTournament : _frameDefault);
    for (auto image : _buttonImages)
        if (image) image->SetSprite(option.isTournament ? _buttonTournament : _buttonDefault);
}

// ---- BasicMessageDialogAccessor ------------------------------------------------------------------------------------

void BasicMessageDialogAccessor::OnUpdate() {
    auto above = Owner()->Parent();
    // Waits until the row has been put under a parent, then searches upwards just once, at most
    // SEARCH_DEPTH levels. If no dialog is found, the buttons stay unattached and it isn't tried
    // again.
    if (_isInited || !above) return;
    _isInited = true;
    for (int depth = 0; depth < SEARCH_DEPTH && above && !_basicMessageDialog; ++depth, above = above->Parent())
        _basicMessageDialog = above->Get<BasicMessageDialog>();
    if (!_basicMessageDialog) return;
    for (auto& [id, button] : _attachButtons) _basicMessageDialog->AttachButton(id, button);
}
