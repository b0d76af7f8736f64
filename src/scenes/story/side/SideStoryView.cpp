#include "scenes/story/side/SideStoryView.h"

#include "app/backkey/BackKeyManager.h"

namespace ziz {

void SideStoryView::OnWake()
{
    FullStory::OnWake();
    keepsMusic = true;  // until the reader leaves
    buttonBack->onClick.Subscribe(*this, [this] { Skip(); });
    for (auto const& button : {buttonBack, finishDialog})
        button->Object().GetOrAdd<BackKeyButton>();
}

/// Here the button runs through what is known already.
void SideStoryView::OnSkip()
{
    isFast = !isFast;
    buttonSkip->Object().Find("icon")->Get<Image>()->SetColor(*ParseColor(isFast ? "lamp" : "sand"));
    if (isFast)
        StoryView::Turn();
}

/// Whoever wants to read again touches the page.
void SideStoryView::Turn()
{
    isFast ? OnSkip() : FullStory::Turn();
}

Task<> SideStoryView::ShowEnd(std::string const& prefix, std::string const& title)
{
    endPrefix->SetText(prefix);
    endTitle->SetText(title);
    speech->SetActive(false);
    ending->SetActive(true);
    Completion<> closed;
    auto click = finishDialog->onClick.Subscribe([closed] { closed.Set(); });
    co_await Until([&] { return closed.IsSet() || IsSkipped(); }, Token());
}

}
