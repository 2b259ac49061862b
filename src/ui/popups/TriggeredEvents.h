#pragma once

#include "config/rows/Currency.h"
#include "ui/popups/TriggeredEvent.h"

#include <functional>
#include <memory>
#include <vector>

namespace AppLogic {

/// An event that shows something until its owner completes it. These keep their order of arrival, behind all guides.
template <class Self> class CompletedByOwner : public ITriggeredEvent {
public:
    template <class... Arguments> static std::unique_ptr<Self> New(Arguments... arguments)
    {
        return std::make_unique<Self>(std::move(arguments)...);
    }

    void Complete() { _isFinished = true; }
    bool IsFinished() const override { return _isFinished; }

private:
    bool _isFinished = false;
};

class TriggeredEventOfflineEarning final : public CompletedByOwner<TriggeredEventOfflineEarning> {
public:
    std::string ID() const override { return "OfflineEarning"; }
    void OnActive() override;
};

class TriggeredEventInAppReview final : public CompletedByOwner<TriggeredEventInAppReview> {
public:
    std::string ID() const override { return "InAppReview"; }
    void OnActive() override;
};

} // namespace AppLogic
