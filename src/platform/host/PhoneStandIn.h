#pragma once

#include "platform/host/PhoneBridge.h"

#include <deque>

namespace Platform {

/// What a phone would show on a screen of its own.
enum class PhoneTopic { Video, Login, Purchase };

enum class PhoneOutcome {
    Succeeds, // the video is watched, the login accepted, the price paid
    Refused, // the player closes it
    Fails, // the service can't be reached
    Asks, // it stays open until `Decide`
};

/// Behaves like a phone where there is none: ads, a login, a cloud slot kept in a file, and a store.
class PhoneStandIn final : public PhoneBridge {
public:
    struct CallRecord {
        std::string Method;
        PhoneValue Argument;
    };

    /// The file keeps the login and the cloud slot. It lies outside the data folder, as a cloud would.
    explicit PhoneStandIn(std::string cloudFile = {});

    PhoneValue Call(std::string_view method, const PhoneValue& argument = {}) override;

    PhoneOutcome VideoOutcome = PhoneOutcome::Asks;
    PhoneOutcome LoginOutcome = PhoneOutcome::Asks;
    PhoneOutcome PurchaseOutcome = PhoneOutcome::Asks;
    bool HasVideo = true;
    bool CanUpload = true;
    /// The store's price list. Without one, no product has a price.
    std::function<std::string(std::string_view product)> PriceTextOf;
    /// Why a login has come to nothing, in the player's language.
    std::function<std::string(PhoneOutcome)> LoginFailureTextOf;

    /// Hears of every question that has come up, to put it before the player.
    std::function<void(PhoneTopic)> OnQuestion;
    /// Hears every call made on the main thread.
    std::function<void(const CallRecord&)> OnCall;

    bool HasQuestion() const { return !_questions.empty(); }
    /// Ends the oldest open question.
    void Decide(PhoneOutcome outcome);

    const std::string& CloudSlot() const { return _cloudSlot; }
    /// As if another device had logged in and uploaded this.
    void PutCloudSlot(std::string text);

private:
    struct Question {
        PhoneTopic Topic;
        std::string Subject; // the placement or the product
    };

    void Begin(Question question, PhoneOutcome outcome);
    void End(const Question& question, PhoneOutcome outcome);
    void EndVideo(const std::string& placement, PhoneOutcome outcome);
    void EndLogin(PhoneOutcome outcome);
    void ReportUser();
    void CompareStorage();
    void Upload();
    void ChooseStorage(bool isCloud);
    std::string CachedSlot();
    void SetCachedSlot(std::string text);
    void ReadCloudFile();
    bool WriteCloudFile() const;

    std::string _cloudFile;
    std::string _cloudSlot;
    bool _isLoggedIn = false;
    bool _isCloudActive = false;
    std::deque<Question> _questions;

    std::mutex _cachedSlotLock;
    std::string _cachedSlot;
};

} // namespace Platform
