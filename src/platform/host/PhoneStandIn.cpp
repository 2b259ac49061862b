/*
 * Plays the phone's part by method name. `Call` returns plain queries directly, while logins,
 * videos, purchases and cloud work reply through the queue of `PhoneBridge`. An outcome of `Asks`
 * puts a question in `_questions`, where it stays until `Decide` ends it; other outcomes end it at
 * once. Two copies of the save are kept: the cached slot, which is shared with another thread and
 * locked, and the cloud slot, which is stored in a file together with the login.
 */
#include "platform/host/PhoneStandIn.h"

#include "platform/core/KeyValueText.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"

#include <filesystem>
#include <fstream>
#include <sstream>

namespace Platform {

namespace {

// An answer carries one of these as its object, which `OnAnswer` gets as its first argument.
constexpr std::string_view AppSide = "SdkAppGooglePlayHandler";
constexpr std::string_view AdSide = "SdkAdGooglePlayHandler";
constexpr std::string_view AnalyticsSide = "SdkAnalyticsGooglePlayHandler";
constexpr std::string_view StoreSide = "SdkStoreHandler";
constexpr const char* AdNetwork = "stand-in";

// Wraps a save as an object with the single key "s0", the same key that the cloud file uses for
// its slot.
std::string SlotJson(const std::string& text)
{
    KeyValueText slot;
    slot.Write("s0", text);
    return slot.ToJson();
}

std::string_view PurchaseAnswer(PhoneOutcome outcome)
{
    if (outcome == PhoneOutcome::Succeeds)
        return "OnPurchaseSuccess";
    return outcome == PhoneOutcome::Refused ? "OnPurchaseCancelled" : "OnPurchaseFailed";
}

} // namespace

PhoneStandIn::PhoneStandIn(std::string cloudFile) : _cloudFile(std::move(cloudFile))
{
    ReadCloudFile();
}

PhoneValue PhoneStandIn::Call(std::string_view method, const PhoneValue& argument)
{
    // Handled before anything else because the save worker makes this call: it touches only the
    // locked slot and must not reach `OnCall`, which hears the main thread alone.
    if (method == "SetSaveInfo") {
        SetCachedSlot(TextIn(std::get<PhoneMap>(argument), "value"));
        return {};
    }
    if (OnCall)
        OnCall({std::string(method), argument});

    // These queries return their value at once. The methods further down return nothing and reply
    // with queued answers, if at all; an unknown method falls through and is ignored.
    if (method == "IsRewardVideoReady")
        return HasVideo;
    if (method == "IsOpenedCloudActive")
        return _isCloudActive;
    if (method == "GetSaveInfoString")
        return CachedSlot();
    // Whole seconds, cut off rather than rounded: 12.9 gives 12. This needs a current host, or
    // `Host::Current()` throws.
    if (method == "GetSecondsFromStart")
        return static_cast<int>(Host::Current().Clock().RealSeconds());
    if (method == "GetPriceText")
        return PriceTextOf ? PriceTextOf(std::get<std::string>(argument)) : std::string();

    // Only reports the user as things stand; it doesn't log anybody in. That takes
    // "LoginWithGooglePlay" and an outcome of `Succeeds`.
    if (method == "Login") {
        Answer(AppSide, "OnGetDeviceIdSuccess", "desktop");
        ReportUser();
    } else if (method == "LoginWithGooglePlay")
        Begin({PhoneTopic::Login}, LoginOutcome);
    else if (method == "ShowRewardVideo")
        Begin({PhoneTopic::Video, std::get<std::string>(argument)}, VideoOutcome);
    else if (method == "Purchase")
        Begin({PhoneTopic::Purchase, std::get<std::string>(argument)}, PurchaseOutcome);
    else if (method == "ActiveOpenCloud")
        _isCloudActive = std::get<bool>(argument);
    else if (method == "SynCompareStorage")
        CompareStorage();
    else if (method == "UploadSaveInfo")
        Upload();
    else if (method == "ChoiceStorage")
        ChooseStorage(std::get<bool>(argument));
    else if (method == "RequestStoreReview") // no store has a form here
        Answer(AppSide, "OnStoreReviewFailed");
    else if (method == "GetRegion")
        Answer(AppSide, "OnGetRegion", "us");
    else if (method == "InitAppAnalytics")
        Answer(AnalyticsSide, "OnAppAnalyticsChecked", "Available");
    else if (method == "QueryCdKey" || method == "ActivateCdKey") // no code is known here
        Answer(AppSide, method == "QueryCdKey" ? "OnQueryCdKeyFinish" : "OnActivateCdKey", R"({"errorCode":"-1"})");
    return {};
}

void PhoneStandIn::Begin(Question question, PhoneOutcome outcome)
{
    // The video counts as shown even if the player then closes it; only an unreachable service
    // shows nothing.
    if (question.Topic == PhoneTopic::Video && outcome != PhoneOutcome::Fails)
        Answer(AdSide, "OnRewardVideoShowed", AdNetwork);
    if (outcome != PhoneOutcome::Asks)
        return End(question, outcome);

    _questions.push_back(std::move(question));
    // Only the first open question is announced here. With a login open, a purchase waits silently
    // until `Decide` ends the login and announces the purchase.
    if (_questions.size() == 1 && OnQuestion)
        OnQuestion(_questions.front().Topic);
}

void PhoneStandIn::Decide(PhoneOutcome outcome)
{
    if (_questions.empty())
        return;

    // `End` gets a reference to the front element, so the element may be removed only afterwards.
    End(_questions.front(), outcome);
    _questions.pop_front();
    if (!_questions.empty() && OnQuestion)
        OnQuestion(_questions.front().Topic);
}

void PhoneStandIn::End(const Question& question, PhoneOutcome outcome)
{
    switch (question.Topic) {
    case PhoneTopic::Video:
        return EndVideo(question.Subject, outcome);
    case PhoneTopic::Login:
        return EndLogin(outcome);
    case PhoneTopic::Purchase:
        return Answer(StoreSide, PurchaseAnswer(outcome), question.Subject);
    }
}

// A video that isn't watched to its end gets no answer at all.
void PhoneStandIn::EndVideo(const std::string& placement, PhoneOutcome outcome)
{
    if (outcome != PhoneOutcome::Succeeds)
        return;

    KeyValueText revenue;
    revenue.Write("value", 4.0); // thousandths of a dollar
    revenue.Write("ad_source", AdNetwork);
    revenue.Write("ad_format", "REWARDED");
    revenue.Write("ad_unit_name", placement);
    // The revenue is queued first, so the game hears of it before it hears that the video was
    // watched.
    Answer(AdSide, "OnAdRevenuePaid", revenue.ToJson());
    Answer(AdSide, "OnRewardVideoWatched", AdNetwork);
}

void PhoneStandIn::EndLogin(PhoneOutcome outcome)
{
    if (outcome != PhoneOutcome::Succeeds)
        return Answer(AppSide, "OnLoginFailed", LoginFailureTextOf ? LoginFailureTextOf(outcome) : std::string());

    // Must be set before the two calls below, as both the file and the user report read it.
    _isLoggedIn = true;
    WriteCloudFile();
    ReportUser();
    Answer(AppSide, "OnLoginSuccess", "0");
}

void PhoneStandIn::ReportUser()
{
    KeyValueText user;
    user.Write("stype", _isLoggedIn ? "desktop" : "null");
    user.Write("userid", "1");
    user.Write("archiveid", "1");
    Answer(AppSide, "OnUserInfo", user.ToJson());
}

void PhoneStandIn::CompareStorage()
{
    // Read once, so the comparison and the answer speak of the same text even if the save worker
    // replaces the slot meanwhile.
    const std::string cached = CachedSlot();
    // An empty cloud slot never counts as a difference: cached "A" with cloud "" gives "0", while
    // cached "" with cloud "B" gives "2".
    const bool copiesDiffer = !_cloudSlot.empty() && _cloudSlot != cached;
    Answer(AppSide, "OnSyncSuccessCachedStorage", SlotJson(cached));
    Answer(AppSide, "OnSyncSuccessRemoteStorage", SlotJson(_cloudSlot));
    Answer(AppSide, "OnSyncSuccess", copiesDiffer ? "2" : "0");
}

void PhoneStandIn::Upload()
{
    std::string cached = CachedSlot();
    // When several reasons apply, the missing save is the one named: with an empty slot the answer
    // is "nothing saved yet", even when logged out.
    if (!CanUpload || !_isLoggedIn || cached.empty())
        return Answer(AppSide, "OnUploadSaveFailed", cached.empty() ? "nothing saved yet" : "offline");

    _cloudSlot = std::move(cached);
    if (WriteCloudFile())
        Answer(AppSide, "OnUploadSaveSuccess", "0");
    else
        Answer(AppSide, "OnUploadSaveFailed", "not written");
}

void PhoneStandIn::ChooseStorage(bool isCloud)
{
    // The chosen copy overwrites the other. Choosing the local one goes through `PutCloudSlot`,
    // which also marks the player as logged in and writes the file.
    if (isCloud)
        SetCachedSlot(_cloudSlot);
    else
        PutCloudSlot(CachedSlot());
    Answer(AppSide, "OnStorageChosen", isCloud ? "True" : "False");
}

void PhoneStandIn::PutCloudSlot(std::string text)
{
    _cloudSlot = std::move(text);
    _isLoggedIn = true;
    WriteCloudFile();
}

std::string PhoneStandIn::CachedSlot()
{
    // Returns a copy, because the text may be replaced as soon as the lock is released.
    const std::scoped_lock lock(_cachedSlotLock);
    return _cachedSlot;
}

void PhoneStandIn::SetCachedSlot(std::string text)
{
    const std::scoped_lock lock(_cachedSlotLock);
    _cachedSlot = std::move(text);
}

void PhoneStandIn::ReadCloudFile()
{
    std::ostringstream text;
    text << std::ifstream(_cloudFile).rdbuf();
    // When nothing can be parsed, the members keep their defaults: logged out, with an empty cloud
    // slot.
    if (const auto cloud = KeyValueText::Parse(text.str())) {
        cloud->Read("isLoggedIn", _isLoggedIn);
        cloud->Read("s0", _cloudSlot);
    }
}

bool PhoneStandIn::WriteCloudFile() const
{
    // Without a path the cloud lives in memory only, and that counts as written.
    if (_cloudFile.empty())
        return true;

    KeyValueText cloud;
    cloud.Write("isLoggedIn", _isLoggedIn);
    cloud.Write("s0", _cloudSlot);

    // Written under a second name and then renamed, so a write that breaks off leaves the old file
    // in place. The flush makes a write error show in the stream's state before the rename.
    const std::string beside = _cloudFile + ".new";
    if (!(std::ofstream(beside) << cloud.ToJson() << std::flush))
        return false;
    std::error_code error;
    std::filesystem::rename(beside, _cloudFile, error);
    return !error;
}

} // namespace Platform
