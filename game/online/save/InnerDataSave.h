#pragma once

#include "engine/content/Fields.h"
#include "game/online/SaveKey.h"

#include <map>
#include <string>
#include <utility>
#include <vector>

namespace Tovak {

// All records of a player as they are stored: their names, and beside them their texts.
struct InnerDataSave
{
    std::vector<std::string> saveKeys;
    std::vector<std::string> saveData;

    void Describe(Engine::Fields& fields) { fields("saveKeys", saveKeys)("saveData", saveData); }

    void Add(SaveKey key, std::string text)
    {
        saveKeys.emplace_back(Engine::NameOf(key));
        saveData.push_back(std::move(text));
    }
    // Leaves out what this build does not know.
    std::map<SaveKey, std::string> Records() const
    {
        std::map<SaveKey, std::string> records;
        for (size_t i = 0; i < std::min(saveKeys.size(), saveData.size()); ++i)
            for (const Engine::EnumName& known : Engine::NamesOf<SaveKey>())
                if (known.name == saveKeys[i])
                    records[static_cast<SaveKey>(known.value)] = saveData[i];
        return records;
    }
};

} // namespace Tovak
