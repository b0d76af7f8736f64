// How much fuel the player may still take in, and what he makes it from.
#pragma once

#include "data/runtime/ItemData.h"

namespace data::rt {

/// The most ingots that can be turned into fuel at once, after what items add.
int64_t MostIngotsForFuel(int fuelOfItems = 0);
/// Filling up to the last drop is allowed.
bool IsTooMuchFuel(int64_t added);

/// Items and ingots that the player is about to turn into fuel.
class FuelChoice
{
public:
    struct Row
    {
        std::shared_ptr<Item> item;
        int count = 0;

        int Fuel() const { return count * item->MasterRow().param_1; }
    };

    /// Chooses so many that they make up for what is missing: items first, of these what lasts for ever and then the first to
    /// expire. If nothing is missing, one item.
    explicit FuelChoice(int missing);

    std::vector<Row> rows;
    int ingots = 0;

    int OfItems() const;
    int OfIngots() const;
    int Total() const { return OfItems() + OfIngots(); }
    /// What will be spent, and for how much.
    std::string Text() const;
};

}
