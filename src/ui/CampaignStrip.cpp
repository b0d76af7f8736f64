#include "ui/CampaignStrip.h"

#include "platform/content/ContentFile.h"
#include "platform/content/Tween.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz {

CONTENT_COMPONENT(CampaignPlate)
CONTENT_COMPONENT(CampaignStrip)

void CampaignPlate::Show(data::rt::CampaignMark const& mark)
{
    static constexpr std::string_view icons[] = {"fuel", "record", "pilot", "money", "weapon_longblade", "random_box", "skill_up"};  // of each CampaignBoon
    icon->SetSprite(Sprite::Load(ContentPath(fmt::format("icons/{}.png", icons[size_t(mark.boon)]))));
    amount->SetText(mark.text);
}

void CampaignStrip::Show(std::vector<data::rt::CampaignMark> shown)
{
    marks = std::move(shown);
    first = 0;
    SetActive(!marks.empty());
    ShowGroup();
}

void CampaignStrip::ShowGroup()
{
    plates->Show(marks | std::views::drop(first) | std::views::take(atOnce));
}

/// One group fades into the next.
Task<> CampaignStrip::Turn()
{
    constexpr float eachGroup = 2, fade = 0.2f;
    auto& row = plates->Object();
    row.GetOrAdd<CanvasGroup>().alpha = 1;
    for (;;)
    {
        co_await Seconds(eachGroup);
        if (marks.size() <= atOnce)
            continue;
        co_await FadeTo(row, 0, fade);
        first = first + atOnce < marks.size() ? first + atOnce : 0;
        ShowGroup();
        co_await FadeTo(row, 1, fade);
    }
}

}
