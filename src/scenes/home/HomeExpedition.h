#pragma once

#include "data/quest/ExpeditionData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

namespace ziz {

/// A place for an expedition: one is under way, back, or can be sent.
class HomeExpedition : public Component
{
public:
    /// Null if one can be sent.
    void Show(std::shared_ptr<data::rt::Expedition> wanted);
    /// By the server, or by the clock.
    bool IsBack() const { return expedition && expedition->isComplete(); }

private:
    void OnWake() override;
    void OnUpdate() override { ShowTime(); }
    void ShowTime();
    Task<> Receive();

    std::shared_ptr<data::rt::Expedition> expedition;
    Ref<Button> completeButton, toExpedition;
    Ref<SceneObject> canExpedition, away, back, team;
    Ref<Image> icon, fill;
    Ref<Text> titleText, timeText;
    Ref<SceneObject> stage;

    FIELDS(HomeExpedition, completeButton, toExpedition, canExpedition, away, back, team, icon, fill, titleText, timeText, stage)
};

}
