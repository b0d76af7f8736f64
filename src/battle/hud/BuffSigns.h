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
    void Update() override;

private:
    /// Four buffs, then four debuffs.
    static constexpr size_t Count = 8;
    using States = std::array<bool, Count>;

    struct Message
    {
        std::string text;
        bool isDebuff;
    };

    void OnShow() override { ShowIcons({}); }
    void ShowIcons(States const& wanted);
    Task<> Tell();

    float pilotBuffWait = 1;         ///< seconds that a word stays
    std::vector<Ref<SceneObject>> pilotBuffIconList;
    Ref<Image> pilotBuffMsg;
    Ref<Text> pilotBuffMsgText;

    PlayerUnit const* led = nullptr;
    States shown{};
    std::deque<Message> messages;
    Task<> telling;

    FIELDS(BuffSigns, pilotBuffWait, pilotBuffIconList, pilotBuffMsg, pilotBuffMsgText)
};

}
