#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/AdventureSceneArgument.h"
#include "master/quest/Story.h"
#include "scenes/story/StoryView.h"

namespace ziz {

class TalkStory;

/// Plays a story over the screen that opens it.
class AdventureScene : public SceneBase<AdventureSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    void OnUpdate() override;
    /// A new player is told something.
    bool IsLesson() const;
    /// A few words go on by themselves, unless the game stands still for them.
    bool TurnsItself() const;
    bool IsOverBattle() const;
    bool IsHolding() const;
    void ListenToBackKey();

    Task<> Play();
    void RecordPlay() const;
    void SetParameters(Modules::Story::Player& player) const;
    Task<> Begin(TalkStory& talk);
    /// `tell` hears how it goes.
    Task<Adventure::ResultCode> Read(std::function<void(Adventure::ResultCode)> tell);
    void Unload(bool isError);

    Master::StoryRecord story;
    std::shared_ptr<Modules::Story::Script const> script;
    Ref<StoryView> view;
};

}
