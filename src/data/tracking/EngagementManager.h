// Tells the service that measures engagement which screens players see, what they do, and how far they are.
#pragma once

#include "data/local/UserIngameData.h"
#include "data/runtime/PlayerChanges.h"
#include "data/tracking/EventLine.h"

namespace Extensions { enum class Scenes; }

namespace ziz::Tracking {

class EngagementManager : public Extensions::Singleton<EngagementManager>
{
public:
    /// "[Display]…" for what is seen, "[Input]…" for what is typed, "[Push]…" for what is done.
    void Track(std::string eventName, std::map<std::string, std::string> properties = {});

    /// Told again only when it is another value than before.
    template <class T>
    void SetUserProfile(std::string key, T value)
    {
        if constexpr (std::is_same_v<T, bool>)
            Tell(std::move(key), std::string(value ? "TRUE" : "FALSE"));
        else
            Tell(std::move(key), std::move(value));
    }

    /// What a screen or a fulfilled request means by itself. Most mean nothing.
    void Shown(Scenes scene);
    void ShownQuests(QuestType type, std::string_view page = {});
    void Fulfilled(std::string_view path);

    void UserAdd();
    void Login();
    void TutorialEnd();
    void BattleFinish(bool isWin, LocalData::UserIngameData::Quest const& quest);
    void GachaDraw(int gachaId, int gachaCount);
    /// Of all kinds without one.
    void MissionReceive(std::optional<MissionType> type = std::nullopt);
    /// A purchase in the store, by the name that the store has for it.
    void Bought(std::string_view sku);
    void VuverorDataUpdate();

private:
    /// Without a token of the service nothing is told.
    void OnCreate() override;
    void Update(PlayerParts changed);
    void UserStatusUpdate();
    void NotificationUpdate();
    void ItemDataUpdate();
    void MissionDataUpdate();
    void SubscriptionUpdate();

    template <class T>
    void Tell(std::string key, T value)
    {
        auto text = ToJson(value);
        if (!isInitialized || std::exchange(profile[key], text) == text)
            return;
        Log("{}: {}", key, text);
        Modules::EventLog::Write(ProfileLine<T>{.service = "engagement", .profile = std::move(key), .value = std::move(value)});
    }

    bool isInitialized = false;
    std::map<std::string, std::string> profile;  ///< what was told last
};

}
