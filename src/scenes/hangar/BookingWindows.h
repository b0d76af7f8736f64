// Warnings before a support pilot or a weapon is taken from whoever has it now.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

class BookingWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "hangar/Booking";

protected:
    BookingWindow() { showSeType = SEType::Warning; }

    Ref<Text> title, movedName, answer;
    Ref<UnitCard> before, after;           ///< whose it is, and whose it will be
    Ref<Image> moved, movedLine;

    FIELDS(BookingWindow, title, movedName, answer, before, after, moved, movedLine)
};

class AttentionMessageSupportBookingWindow : public BookingWindow
{
public:
    /// Ids of the player's pilots.
    void Prepare(int64_t supportedNow, int64_t supportedNext, int64_t support);
};

class AttentionMessageZURArmsBookingWindow : public BookingWindow
{
public:
    void Prepare(int64_t carrier, int64_t nextCarrier, int64_t weapon);
};

}
