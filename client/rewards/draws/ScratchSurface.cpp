/*
 * Lets fingers rub holes into a copy of a picture. A pointer event becomes a point of the layer,
 * stroke() joins it to that finger's point before, and paint() clears the pixels near this line.
 * paint() also serves OnMask() and OffMask(), so _isGone, the alpha bytes, _goneInTarget and
 * _isOpen change in one place and stay in step. The rubbing sound runs while strokes still remove
 * something.
 */
#include "client/rewards/draws/ScratchSurface.h"

#include "client/sound/Sound.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

#include <cmath>

namespace UI {

STORED(Scratch, _Radius, _RateOpen, _RateOpenTargetX, _RateOpenTargetY, _ImageMask, _SELabel)

namespace {

constexpr double TIME_LONG_TOUCH = 0.5;                // a finger that rests so long makes no sound
constexpr float LEAST_MOVE = 5;

// Squared distance from a point to the stretch between two others. For (14, 3) and a stretch from
// (0, 0) to (10, 0), part is 1.4 cut to 1, which leaves (4, 3) and so 25.
float distanceSquared(Vec2 point, Vec2 from, Vec2 to) {
    const auto dot = [](Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; };
    const Vec2 way = to - from, offset = point - from;
    const float length = dot(way, way);
    // A tap has both ends in one place; 0 then avoids the division by zero.
    const float part = length > 0 ? std::clamp(dot(way, offset) / length, 0.f, 1.f) : 0;
    const Vec2 away = offset - way * part;
    return dot(away, away);
}

// As large as the rectangle, with the pixels of the picture that is drawn there.
std::shared_ptr<Texture> coverOf(const Image& image) {
    const Vec2 size = image.Owner()->Place().Size();
    auto layer = std::make_shared<Texture>(std::max(1, int(size.x)), std::max(1, int(size.y)), Texture::Format::RGBA, Texture::Filter::POINT);
    const auto to = layer->Pixels();
    std::ranges::fill(to, 255);
    const auto sprite = image.GetSprite();
    if (!sprite || !sprite->Picture) return layer;
    const auto from = sprite->Picture->Pixels();
    for (int y = 0; y < layer->Height(); ++y)
        for (int x = 0; x < layer->Width(); ++x) {
            // Takes the middle of the pixel: in a layer 100 wide, for an area 50 wide from 10 on,
            // x = 3 gives 11.75 and so column 11.
            const int fromX = int(sprite->Area.min.x + (float(x) + 0.5f) * sprite->Size().x / float(layer->Width()));
            const int fromY = int(sprite->Area.min.y + (float(y) + 0.5f) * sprite->Size().y / float(layer->Height()));
            std::copy_n(&from[std::size_t(fromY * sprite->Picture->Width() + fromX) * 4], 4, &to[std::size_t(y * layer->Width() + x) * 4]);
        }
    return layer;
}

}    // namespace

void Scratch::OnCreated() {
    if (!_ImageMask) return;
    _Tex2D = coverOf(*_ImageMask);
    const auto pixels = _Tex2D->Pixels();
    for (std::size_t at = 3; at < pixels.size(); at += 4) _cover.push_back(pixels[at]);
    _isGone.resize(_cover.size());
    _ImageMask->SetSprite(std::make_shared<Sprite>(_Tex2D, Vec2()));
}

// ---- The layer -------------------------------------------------------------------------------------------------------

void Scratch::OnMask() {
    if (!_Tex2D) return;
    paint(false, {}, _Tex2D->Size(), [](Vec2) { return true; });
    stopSe();
}

void Scratch::OffMask() {
    if (!_Tex2D) return;
    paint(true, {}, _Tex2D->Size(), [](Vec2) { return true; });
    stopSe();
}

bool Scratch::isInTarget(int x, int y) const {
    const auto isWithin = [](int at, int size, OpenTarget target) {
        const float percent = 100.f * float(at) / float(size);
        return target.Min <= percent && percent <= target.Max;
    };
    return isWithin(x, _Tex2D->Width(), _RateOpenTargetX) && isWithin(y, _Tex2D->Height(), _RateOpenTargetY);
}

// Whether it changed anything.
bool Scratch::paint(bool gone, Vec2 low, Vec2 high, auto&& covers) {
    const auto pixels = _Tex2D->Pixels();
    const int width = _Tex2D->Width(), height = _Tex2D->Height();
    bool hasChanged = false;
    for (int y = std::max(0, int(std::ceil(low.y))); y < height && float(y) <= high.y; ++y)
        for (int x = std::max(0, int(std::ceil(low.x))); x < width && float(x) <= high.x; ++x) {
            const auto at = std::size_t(y * width + x);
            // Pixels already in the wanted state are passed over, so none is counted twice in
            // _goneInTarget.
            if (_isGone[at] == gone || !covers(Vec2(float(x), float(y)))) continue;
            hasChanged = true;
            _isGone[at] = gone;
            // Covering restores the picture's own alpha, so its transparent parts stay
            // transparent.
            pixels[at * 4 + 3] = gone ? 0 : _cover[at];
            if (isInTarget(x, y)) _goneInTarget += gone ? 1 : -1;
        }
    // A layer of 200 by 100 with X from 25 to 75 and Y from 0 to 100 has a target of 10000 pixels;
    // at a rate of 60 it is open from 6000 on.
    const float target = float(width) * (_RateOpenTargetX.Max - _RateOpenTargetX.Min) / 100 * float(height) *
                         (_RateOpenTargetY.Max - _RateOpenTargetY.Min) / 100;
    _isOpen = float(_goneInTarget) * 100 >= _RateOpen * target;
    return hasChanged;
}

// ---- The finger ------------------------------------------------------------------------------------------------------

Vec2 Scratch::toLayer(Vec2 screen) const {
    return ScreenToLocal(*_ImageMask->Owner(), screen) - _ImageMask->Owner()->Place().Area().min;
}

void Scratch::OnPointerDown(const PointerEvent& event) {
    if (!_Tex2D) return;
    const Vec2 at = toLayer(event.position);
    stroke(at, at);
    _before[event.pointer] = at;
}

void Scratch::OnDrag(const PointerEvent& event) {
    if (!_Tex2D) return;
    const Vec2 at = toLayer(event.position);
    // A finger without an earlier point starts here, and emplace() leaves a known one alone; the
    // exchange below then stores the new point.
    const auto before = _before.emplace(event.pointer, at).first;
    stroke(at, std::exchange(before->second, at));
    // _touch moves only with the reset, so slow steps add up: three of 2 in one direction make 6
    // and count as a move.
    if ((event.position - _touch).Length() > LEAST_MOVE) _touch = event.position, _rested = 0;
}

void Scratch::OnPointerUp(const PointerEvent& event) {
    _before.erase(event.pointer);
    stopSe();
}

// What it rubs away on its way there.
void Scratch::stroke(Vec2 to, Vec2 from) {
    // An end outside rubs nothing, yet OnDrag() has stored it, so a finger that comes back rubs
    // from there.
    const bool isOutside = to.x < 0 || to.y < 0 || to.x >= float(_Tex2D->Width()) || to.y >= float(_Tex2D->Height());
    const Vec2 brush{_Radius, _Radius};
    const Vec2 low{std::min(to.x, from.x), std::min(to.y, from.y)}, high{std::max(to.x, from.x), std::max(to.y, from.y)};
    const bool rubs = !isOutside && paint(true, low - brush, high + brush, [&](Vec2 pixel) {
        return distanceSquared(pixel, from, to) <= _Radius * _Radius;
    });
    if (rubs) playSe();
    else stopSe();
}

void Scratch::OnUpdate() {
    // Stopping sets _seId to 0, so the next stroke that removes something starts the sound again.
    if (_seId && (_rested += World::Delta()) > TIME_LONG_TOUCH) stopSe();
}

void Scratch::playSe() {
    if (_SELabel.empty() || _seId) return;
    _seId = Tonvi::AudioManager::Play(_SELabel);
    _rested = 0;
}

void Scratch::stopSe() {
    if (_seId) Tonvi::AudioManager::Stop(std::exchange(_seId, 0));
}

}    // namespace UI
