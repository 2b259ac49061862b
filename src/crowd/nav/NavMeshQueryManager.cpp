/*
 * Spreads path searches over frames, with the requests kept in numbered slots of one shared state.
 * `AddRequest` marks a slot as waiting, `Tick` starts or advances searches and notes their
 * outcomes, and `Tick_Late` writes these into the statuses that handles read. A slot stays taken
 * after its search has ended, until the handle's `Release` or a `Reset` frees it. `Init` must come
 * before the first request, since there are no slots until then.
 */
#include "crowd/nav/NavMeshQueryManager.h"

#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/walking/WalkMesh.h"

#include <algorithm>

namespace AppLogic {
namespace {

struct Job {
    Vec3 Start{0}, End{0};
    std::unique_ptr<WalkSearch> Search; // 41 kB, so it is made when the slot first needs it
};

struct Outcome {
    size_t Slot;
    JobSlotStatus Status;
};

struct Queries {
    size_t JobSlotCount = 0;
    int JobPrecessNumPerFrame = 0;
    int IterationCountPerJobPerFrame = 10;
    bool IsInitialized = false;

    Link<const WalkMesh> Mesh;
    // By slot, up to the highest that has been used. The states lie apart, because every frame reads them all.
    std::vector<JobSlotStatus> Statuses;
    std::vector<Job> Jobs;
    std::vector<Outcome> Outcomes; // of this frame
};

Queries& State()
{
    return RunState<Queries>();
}

// Moves both ends to their nearest locations on the mesh, and fails when either has none.
bool Begin(Job& job, const WalkMesh& mesh)
{
    const std::optional<WalkLocation> start = mesh.Nearest(job.Start), end = mesh.Nearest(job.End);
    if (!start || !end)
        return false;
    // The search is built for one mesh and reused by later requests in the slot, which is why
    // `Reset` drops the jobs when the mesh changes.
    if (!job.Search)
        job.Search = std::make_unique<WalkSearch>(mesh);
    job.Search->Begin(*start, *end);
    return true;
}

JobSlotStatus StatusSwitcher(WalkSearchStatus status)
{
    switch (status) {
    case WalkSearchStatus::InProgress:
        return JobSlotStatus::InProgress;
    case WalkSearchStatus::Success:
        return JobSlotStatus::Complete;
    case WalkSearchStatus::Failure:
        return JobSlotStatus::Fail;
    default:
        return JobSlotStatus::Unknown;
    }
}

JobSlotStatus Execute(Queries& queries, size_t slot)
{
    Job& job = queries.Jobs[slot];
    // Marked as in progress before the work, because `Tick_Late` accepts an outcome only for a
    // slot in that state. The old value tells whether the search still has to begin.
    const bool isNew = std::exchange(queries.Statuses[slot], JobSlotStatus::InProgress) == JobSlotStatus::Waiting;
    if (!queries.Mesh || (isNew && !Begin(job, *queries.Mesh)))
        return JobSlotStatus::Fail;
    return StatusSwitcher(job.Search->Advance(queries.IterationCountPerJobPerFrame));
}

bool IsUnderWay(JobSlotStatus status)
{
    return status == JobSlotStatus::Waiting || status == JobSlotStatus::InProgress;
}

} // namespace

JobSlotStatus NavMeshQueryHandle::Status() const
{
    const std::vector<JobSlotStatus>& statuses = State().Statuses;
    // After a `Reset` the list is shorter, so an old handle's index can lie past its end.
    return IsValid() && _slotIndex < std::ssize(statuses) ? statuses[_slotIndex] : JobSlotStatus::Fail;
}

bool NavMeshQueryHandle::IsPending() const
{
    return IsUnderWay(Status());
}

void NavMeshQueryHandle::AddPathBefore(std::vector<Vec3>& path, int targetIndex) const
{
    if (!IsCompleted())
        return;
    const std::span<const Vec3> found = State().Jobs[_slotIndex].Search->Path();
    // `targetIndex` must lie between 0 and the size of `path`. With [A, B], index 1 and a found
    // path [P, Q], the result is [A, P, Q, B].
    path.insert(path.begin() + targetIndex, found.begin(), found.end());
}

void NavMeshQueryHandle::Release()
{
    // Only the status changes. The job keeps its search object for the next request, and a search
    // under way is no longer advanced.
    if (IsValid() && _slotIndex < std::ssize(State().Statuses))
        State().Statuses[_slotIndex] = JobSlotStatus::Ready;
    _slotIndex = -1;
}

void NavMeshQueryManager::Init(int jobSlotCount, int jobPrecessNumPerFrame, int iterationCountPerJobPerFrame)
{
    Queries& queries = State();
    queries.JobSlotCount = jobSlotCount;
    queries.JobPrecessNumPerFrame = jobPrecessNumPerFrame;
    queries.IterationCountPerJobPerFrame = iterationCountPerJobPerFrame;
    queries.Statuses.reserve(jobSlotCount);
    queries.Jobs.reserve(jobSlotCount);
    // One more than the limit, to match the number of jobs that `Tick` can run.
    queries.Outcomes.reserve(jobPrecessNumPerFrame + 1);
    // A later call changes the limits above but must not put the two ticks into the loop again.
    if (std::exchange(queries.IsInitialized, true))
        return;

    FrameLoop& loop = Host::Current().FrameLoop();
    loop.InsertAfter(Phase::Update, "Path queries", &Tick);
    loop.InsertAfter(Phase::LateUpdate, "Path results", &Tick_Late);
}

void NavMeshQueryManager::Reset(const WalkMesh* mesh)
{
    Queries& queries = State();
    queries.Statuses.clear();
    queries.Jobs.clear();
    // Outcomes refer to slots by index, and would point past the emptied lists if they stayed.
    queries.Outcomes.clear();
    queries.Mesh = mesh;
}

NavMeshQueryHandle NavMeshQueryManager::AddRequest(const Vec3& start, const Vec3& end)
{
    Queries& queries = State();
    // Without a free slot this is the size of the list. With three taken slots and a count of five
    // it is 3, and a new slot is appended; with five taken it is 5, and the request is refused.
    const size_t slot = std::ranges::find(queries.Statuses, JobSlotStatus::Ready) - queries.Statuses.begin();
    if (slot >= queries.JobSlotCount) {
        Log::Error("没有空余的寻路槽位");
        return {};
    }
    if (slot == queries.Statuses.size()) {
        queries.Statuses.emplace_back();
        queries.Jobs.emplace_back();
    }
    queries.Statuses[slot] = JobSlotStatus::Waiting;
    queries.Jobs[slot].Start = start;
    queries.Jobs[slot].End = end;
    return NavMeshQueryHandle(static_cast<int>(slot));
}

void NavMeshQueryManager::Tick()
{
    Queries& queries = State();
    int jobs = 0; // one more than the limit runs
    // Starts from slot 0 in each frame, so low slots go first. With a limit of 4 and slots 0 to 6
    // under way, 0 to 4 run, and 5 and 6 wait until one of those ends or is released.
    for (size_t slot = 0; slot < queries.Statuses.size() && jobs <= queries.JobPrecessNumPerFrame; ++slot) {
        if (!IsUnderWay(queries.Statuses[slot]))
            continue;
        ++jobs;
        const JobSlotStatus status = Execute(queries, slot);
        if (status == JobSlotStatus::Fail)
            Log::Info("查询失败");
        // Not written to the status yet, so whoever polls before `Tick_Late` still sees the search
        // in progress.
        queries.Outcomes.push_back({slot, status});
    }
}

void NavMeshQueryManager::Tick_Late()
{
    Queries& queries = State();
    for (const auto& [slot, status] : queries.Outcomes)
        if (queries.Statuses[slot] == JobSlotStatus::InProgress) // else it has been released since
            queries.Statuses[slot] = status;
    queries.Outcomes.clear();
}

} // namespace AppLogic
