// Which widgets of a screen show which text. A screen lists them once and fills them all with one call:
//
//     TextInfo::List texts;
//     texts.dic["TXT_CM__00050"] = {.id = "TXT_CM__00050", .textList = {_txtTitle, _txtTab}};
//     texts.Set();
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

#include <map>
#include <variant>

namespace engine { class Text; }

namespace Qm::TextInfo {

using Arg = std::variant<std::int64_t, double, DateTime, std::string>;

struct Replace {
    std::string id;
    std::vector<Arg> args = {};                    // for {0}, {1} ... in the text; without any, braces are just braces
    std::vector<Ref<Object>> objList = {};         // those without a text widget are left out
    std::vector<Ref<Text>> textList = {};

    std::string str() const;
    void Set() const;
    void SetArgs(std::vector<Arg> newArgs);    // none: the old ones stay
};

struct List {
    std::map<std::string, Replace> dic;

    void Set() const;
    void SetArgs(const std::string& id, std::vector<Arg> args) { dic.at(id).SetArgs(std::move(args)); }
};

}    // namespace Qm::TextInfo
