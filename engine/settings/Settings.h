#pragma once

#include <string>
#include <string_view>

// This device's own choices, kept by key in one small file. A damaged file is kept aside and
// defaults apply.
namespace Engine::Settings {

int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = "");
bool Has(std::string_view key);

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
void Remove(std::string_view key);

// Writes at once; the main loop does it too when the game is paused or quits.
bool Flush();
// Forgets what is in memory: the next access reads the file of the data folder.
void Reload();

} // namespace Engine::Settings
