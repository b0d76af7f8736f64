// The states that the led unit is in, and a word about each new one.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

#include <deque>

namespace ziz::Battle {

class BuffSigns : public HudView
{
public:
    void UpdateBuffIcons(std::span<bool const, BuffIconCount> isOn, std::span<std::string const, BuffIconCount> names, bool isOtherUnit) override;
    /// What is still to be said comes before the next new one.
    void ClearBuffIcons() override;

private:
    struct Message
    {
        std::string text;
        bool isDebuff;
    };

    void OnShow() override { ClearBuffIcons(); }
    void ShowIcons();
    Task<> Tell();

    float pilotBuffWait = 1;         ///< seconds that a word stays
    std::vector<Ref<SceneObject>> pilotBuffIconList;
    Ref<Image> pilotBuffMsg;
    Ref<Text> pilotBuffMsgText;

    std::array<bool, BuffIconCount> shown{};
    std::deque<Message> messages;
    Task<> telling;

    FIELDS(BuffSigns, pilotBuffWait, pilotBuffIconList, pilotBuffMsg, pilotBuffMsgText)
};

}
