#pragma once

#include "backend/Client.h"
#include "backend/PlatformIdentity.h"
#include "engine/content/Json.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/settings/Settings.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/online/BackendConnection.h"
#include "game/online/ISaveService.h"
#include "game/online/OnlineServicesManager.h"
#include "game/online/SavedRecord.h"
#include "game/online/account/BackendAuthService.h"
#include "game/online/ads/RewardedADsService.h"
#include "game/online/save/BackendSaveService.h"
#include "tests/game/online/PopUps.h"
#include "tests/game/platform/ScriptedServices.h"

namespace Tovak::Test {

// A saved record with a number, and something that does not compress.
struct Progress : SavedRecord
{
    explicit Progress(SaveKey key, size_t padding = 0) : key(key), padding(padding) {}
    SaveKey key;
    size_t padding;
    int loads = 0;
    bool cannotLoad = false;

    struct Save
    {
        int value = 0;
        std::string padding;
        void Describe(Engine::Fields& fields) { fields("value", value)("padding", padding); }
    } save;

    void Set(int value)
    {
        save.value = value;
        save.padding.clear();
        for (auto seed = static_cast<uint32_t>(value * 100 + static_cast<int>(key));
             save.padding.size() < padding;) {
            seed = seed * 1664525 + 1013904223;
            save.padding += static_cast<char>('a' + (seed >> 24) % 26);
        }
        SetDirty();
    }
    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return key; }
    std::string WriteSave() override { return Engine::JsonRecord::Write(save); }
    void OnLoad(const std::string& text) override
    {
        ++loads;
        if (cannotLoad)
            throw std::runtime_error("cannot load");
        save = {};
        if (!text.empty() && !Engine::JsonRecord::Read(text, save))
            throw std::runtime_error("unreadable");
    }
};

// One run of the game's online side, from its start to its end. Runs with the same folder are runs of
// the same phone.
struct OnlineGame
{
    explicit OnlineGame(const std::string& folder) : folder(folder)
    {
        Engine::Files::SetDataFolder(folder);
        Engine::Settings::Reload();
        services.gameServices.newAuthCode = [folder] {
            return Backend::PlatformIdentity(folder + "/identity").CreateAuthCode();
        };
        BackendConnection::SetRepeatable(true);
        ServiceProvider::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
        ServiceProvider::AddOrReplaceService<IErrorPopUpUIService>(popUp);
        ServiceProvider::AddOrReplaceService<IUserNameSetterUIService>(nameSetter);

        Engine::SceneObject& object = world.AddObject("Online", false);
        auth = &object.AddComponent<BackendAuthService>();
        save = &object.AddComponent<BackendSaveService>();
        ads = &object.AddComponent<RewardedADsService>();
        manager = &object.AddComponent<OnlineServicesManager>();
        object.SetActive(true);
        save->Register(wallet);
        save->Register(level);
    }

    Backend::Client& Client() { return BackendConnection::Client(); }

    template <class Condition> bool RunUntil(Condition condition, int frames = 1200)
    {
        for (; !condition() && frames > 0; --frames)
            world.Frame();
        return condition();
    }
    void Pass(double seconds)
    {
        RunUntil([] { return false; }, static_cast<int>(seconds * 60));
    }

    // What the main menu does. Returns the code of the first attempt unless the second one succeeds.
    int SignIn()
    {
        std::optional<int> code;
        auth->TryAutoAuth([this, &code](int first) {
            if (first == 0)
                code = 0;
            else
                auth->SignInWithDeviceIDLogin(
                    [&code, first](int second, bool) { code = second == 0 ? 0 : first; }, true, first);
        });
        return RunUntil([&code] { return code.has_value(); }) ? *code : -1;
    }
    std::optional<LoadOperationResult> Load()
    {
        std::optional<LoadOperationResult> outcome;
        save->Load([&outcome](LoadOperationResult result) { outcome = result; });
        RunUntil([&outcome] { return outcome.has_value(); });
        return outcome;
    }
    std::optional<SaveOperationResult> Save()
    {
        const auto outcome = std::make_shared<std::optional<SaveOperationResult>>();
        save->Save([outcome](SaveOperationResult result) { *outcome = result; });
        RunUntil([outcome] { return outcome->has_value(); });
        return *outcome;
    }
    void Play(int value)
    {
        wallet.Set(value);
        level.Set(value);
    }

    std::string folder;
    Engine::World world;
    Platform::ScriptedServices services;
    std::shared_ptr<ErrorPopUp> popUp = std::make_shared<ErrorPopUp>();
    std::shared_ptr<UserNameSetter> nameSetter = std::make_shared<UserNameSetter>();
    BackendAuthService* auth;
    BackendSaveService* save;
    RewardedADsService* ads;
    OnlineServicesManager* manager;
    // Together they fill more than one entry of the backend.
    Progress wallet{SaveKey::RESOURCES, 2500}, level{SaveKey::LEVEL, 2500};
};

} // namespace Tovak::Test
