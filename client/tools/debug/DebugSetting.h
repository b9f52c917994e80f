// The developers' panel: their switches, and what they do to the game and its server while it runs. DebugRows.cpp lists all of it.
#pragma once

#include "client/framework/ui/InputManager.h"
#include "client/net/Command.h"
#include "client/storage/ConfigManager.h"
#include "client/workdata/enums/Item.h"

#include <span>

struct DebugButton;
struct DebugRow;

class DebugSetting : public Component {
    COMPONENT(DebugSetting, Component)

    Ref<Object> _list, _busyView;
    Ref<Object> _heading, _note, _line, _label, _button, _switch, _field;    // what rows are copied from

public:
    Qm::ConfigManager::ConfigData data;                // as it stands in the panel
    bool isDirty = false;                              // and isn't kept yet
    bool _isDebugPravelSuccess = false;
    std::string _isDebugPravelMessage;                 // why the league didn't take the player

    void loadData();
    void saveData();
    void Close();

    // One at a time; the panel shows that it's busy meanwhile. Who closes it is free to use it again.
    void Run(Routine action);
    Routine Request(Qm::Net::RequestData request);

    // DebugActions.cpp
    Routine ExecSyncTime();
    Routine doTutorialSkip();
    Routine debugPravelEntryUser();
    Routine addItem(CSDEF::ITEM::CATE cate, int num);

private:
    using Part = std::pair<Ref<Object>, float>;        // with its share of the line

    Counted _webapiBusy;
    Qm::InputManager::Hold _lock;
    bool _hadDialog = false;
    std::vector<std::function<void()>> _live;          // shows what may change by itself

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

    Ref<Object> add(Ref<Object> original, Ref<Object> parent);
    void addRow(const DebugRow& row);
    void addLine(const DebugRow& row, bool hasLabel, std::span<const DebugButton> buttons);
    Part addLabel(const DebugRow& row, Ref<Object> line);
    Part addButton(const DebugButton& button, Ref<Object> line);
    Part addSetting(const DebugRow& row, Ref<Object> line);
    Routine runAlone(Routine action);
};
