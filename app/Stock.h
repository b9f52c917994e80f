// What there is of everything, for who looks for what stays behind: after ten matches there should be no more than after two.
#pragma once

#include <map>
#include <string>

class Stock {
    std::map<std::string, int> _things;                // "object Footer", "Text", "bundle qm/home", "sound bgm_home", "routine"
    double _memory = 0;                                  // that the process uses, in megabytes

public:
    static Stock Take();
    std::string GrownSince(const Stock& before, double megabytes) const;         // what there is more of; a little memory may be
};
