// What the screens and windows of growth list: values that change, and what has to be paid.
#pragma once

#include "data/guide/Growth.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Share.h"
#include "ui/kit/Stepper.h"

namespace ziz {

/// "格闘 678 → 769", or only "格闘 769" without a value before.
class ChangeRow : public Component
{
public:
    void Show(data::rt::ValueChange const& change);

private:
    Ref<Text> label, before, after;
    Ref<SceneObject> next;

    FIELDS(ChangeRow, label, before, after, next)
};

/// One of the things that a step costs, with what the player has of it.
class MaterialRow : public Component
{
public:
    void Show(data::rt::ItemContainer const& price);
    /// General ones count as well.
    void Show(data::rt::FragmentNeed const& need);

private:
    void OnWake() override;
    void ShowItem(data::rt::ItemContainer const& needed);

    data::rt::ItemContainer shown;
    Ref<ItemIcon> item;
    Ref<Text> itemName;
    Ref<Share> share;

    FIELDS(MaterialRow, item, itemName, share)
};

/// A kind of item, and how many of it the player is about to give away.
struct Spending
{
    int itemId = 0;
    std::string note = {};
    int count = 0, least = 0, most = 0;
    bool tellsOwned = false;         ///< how many he has, not how many he'd still have
};

class SpendRow : public Component
{
public:
    void Show(Spending const& spending);

    int ItemId() const { return shown.itemId; }
    int Count() const { return shown.count; }

    Event<> onChange;

private:
    void OnWake() override;
    void ShowCount();

    Spending shown;
    Ref<ItemIcon> item;
    Ref<Text> itemName, note;
    Ref<SceneObject> chosen;
    Ref<Stepper> stepper;

    FIELDS(SpendRow, item, itemName, note, chosen, stepper)
};

/// Lets the player choose how many of a unit's own fragments he gives, and how many general ones.
class FragmentSplit : public Component
{
public:
    /// Together as many as are needed, from the start: more of one kind are fewer of the other.
    void Show(data::rt::FragmentNeed const& wanted);
    /// None yet: he adds them one by one.
    void ShowNone(data::rt::FragmentNeed const& wanted);

    int Own() const { return own->Count(); }
    int General() const { return general->Count(); }
    bool IsEnough() const { return Own() + General() >= need.amount; }

    Event<> onChange;

private:
    void OnWake() override;
    void Choose(int ownCount);
    void ShowCounts(int ownCount, int generalCount);

    data::rt::FragmentNeed need;
    bool isFilled = true;
    Ref<SpendRow> own, general;
    Ref<Share> given;

    FIELDS(FragmentSplit, own, general, given)
};

}
