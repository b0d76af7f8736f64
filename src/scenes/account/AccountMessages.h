// What the player reads before and after he links his data to an account of another service, or takes data over.
#pragma once

#include "api/LinkRecords.h"
#include "api/Result.h"
#include "app/window/MessageWindow.h"

namespace ziz {

class AccountLinkageConfirmWindow : public MessageWindow
{
public:
    void Prepare(std::string text);
};

namespace LinkResultWindow {

std::string TextOf(SnsKind service, ResultCode code);
Task<> ShowWindow(SnsKind service, ResultCode code);

}

namespace LoginResultWindow {

/// How he wanted to take data over.
enum class Type { Apple, Google, Twitter, Takeover };

std::string TextOf(Type type, ResultCode code);
Task<> ShowWindow(Type type, ResultCode code);

}

}
