// Makes from the folder content/ what the game brings with it and what it downloads. content/README.md tells how that
// folder is laid out.
#pragma once

#include "standin/content/Workshop.h"
#include "standin/content/WritePacks.h"

#include <mutex>

namespace content {

class Packer {
public:
    explicit Packer(const Workshop& workshop) : _workshop(workshop) {}

    // Work that is done side by side with others'.
    void Add(std::function<Packs()> make);
    void Add(const std::string& pack, std::function<Files()> make) { Add([=] { return Packs{{pack, make()}}; }); }

    void AddSources();                             // builtin/ and bundles/, and whatever the game has that nobody has drawn
    void AddDevelopers(const Workshop& workshop);  // developer/, and the same for classes that only this workshop has

    bool Run(const std::filesystem::path& out);    // false after errors, which are told

private:
    struct Task {
        std::function<void()> run;
        bool onMainThread = false;
    };
    struct Use {
        std::string pack;
        std::filesystem::path user;
        NamedAsset asset;
    };

    void addFile(const Workshop& workshop, const std::filesystem::path& file, const std::string& pack, const std::string& name);
    void addDefaultScenes(const Workshop& workshop, const std::string& folder, const std::string& pack);
    void addDefaultLayouts(const std::filesystem::path& table);
    void take(const std::string& pack, const std::filesystem::path& source, Made made);
    void runAll();
    void run(const Task& task);
    void tell(const std::string& error);
    Needs findNeeds();

    const Workshop& _workshop;
    std::vector<Task> _tasks;
    std::mutex _lock;                              // of all that follows
    Packs _packs;
    std::vector<Use> _uses;
    int _errors = 0;
};

}    // namespace content
