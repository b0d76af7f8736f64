// A slot machine that some days begin with. Its outcome is drawn by the server; the player only stops the drums.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/LoginBonusSlotSceneArgument.h"
#include "master/text/SlotLoginBonus.h"
#include "ui/Speaker.h"

namespace ziz {

/// A drum with three symbols in sight.
class SlotReel : public Component
{
public:
    /// Ends when its pictures are there, and it turns.
    Task<> Spin(Master::SlotReelMaster::Rows symbolsOnIt);
    /// It is its turn to be stopped.
    void Guide() { tapGuideObject->SetActive(true); }
    void Stop(int symbolId);
    /// What its symbol stands for.
    void ShowPrize() { won->SetActive(isStopped); }
    /// Its symbol is part of the jackpot.
    void Cheer();
    bool IsSpinning() const { return isSpinning; }

private:
    void OnUpdate() override;
    /// The symbol of this number in the middle; between two of them, both are as near.
    void Show(double middle);

    Master::SlotReelMaster::Rows drum;
    std::vector<std::shared_ptr<Sprite const>> pictures;  ///< of its symbols
    bool isSpinning = false, isStopped = false;
    double since = 0;
    std::vector<Ref<Image>> symbols;
    Ref<SceneObject> lit, tapGuideObject, won;
    Ref<Image> wonPicture;
    Ref<Text> wonAmount;

    FIELDS(SlotReel, symbols, lit, tapGuideObject, won, wonPicture, wonAmount)
};

class SlotView : public Component
{
public:
    /// Ends when the background is there, too.
    Task<> Show(Master::SlotLoginBonusRecord const& slot);
    /// Ends when the player has seen what he won.
    Task<> Play(Master::SlotLoginBonusRecord const& slot, UserSlotLoginBonusResult const& result);

    Ref<Button> fullScreenButton;

private:
    void OnUpdate() override;
    /// A moment after the touch; then the next one asks for its own.
    Task<> StopReel(size_t number, int symbolId);

    Sound::Element turning;
    Ref<Image> backgroundImage;
    Ref<Text> slotTitle, endDateText, amountText;
    Ref<Speaker> character;
    std::vector<Ref<SlotReel>> reels;
    Ref<SceneObject> machine, jackpot;
    Ref<Image> getImage;

    FIELDS(SlotView, fullScreenButton, backgroundImage, slotTitle, endDateText, amountText, character, reels, machine, jackpot, getImage)
};

class SlotScene : public SceneBase<LoginBonusSlotSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool) override { Play().EndWith(Token()).Forget(); }

private:
    Task<> Play();

    std::shared_ptr<UserSlotLoginBonusResult> result;
    Master::SlotLoginBonusRecord const* slot = nullptr;
    Ref<SlotView> view;
};

}
