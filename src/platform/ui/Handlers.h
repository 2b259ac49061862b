#pragma once

#include <functional>
#include <vector>

namespace Platform {

/// Who is told when something happens on a page, in order of adding. Changes count from the next call on.
template <class... Arguments> class Handlers {
public:
    void Add(std::function<void(Arguments...)> handler) { _handlers.push_back(std::move(handler)); }
    void Clear() { _handlers.clear(); }

    void Call(Arguments... arguments) const
    {
        // A copy, since a handler may close its page and clear this list.
        for (const auto handlers = _handlers; const auto& handler : handlers)
            handler(arguments...);
    }

private:
    std::vector<std::function<void(Arguments...)>> _handlers;
};

} // namespace Platform
