#include "framework/webrequest/ApiTracker.h"

namespace Modules::Net {

std::shared_ptr<ApiInfo> ApiTracker::Start(HttpRequest const& request)
{
    auto info = std::make_shared<ApiInfo>();
    info->id = nextId++;
    info->method = request.method;
    info->url = request.url.substr(0, request.url.find('?'));
    for (auto const& [name, value] : request.headers)
        info->headers.push_back(name);
    info->bodySize = request.body.size();
    info->start = DateTime::Now();
    history.Enqueue(info);
    onUpdate.Send();
    return info;
}

void ApiTracker::Clear()
{
    history.Clear();
    onUpdate.Send();
}

void ApiTracker::Update(ApiInfo& info, ApiInfo::Status status, HttpReply const& reply, std::string_view error)
{
    info.status = status;
    auto const own = reply.headers.find("status");
    info.statusCode = own == reply.headers.end() ? fmt::to_string(reply.status) : own->second;
    info.error = error.empty() ? reply.error : std::string(error);
    if (status == ApiInfo::Retry)
        ++info.retryCount;
    else
        info.finish = DateTime::Now();
    onUpdate.Send();
}

}
