/*
 * Keeps the state of suspended coroutines and moves them on. WaitFor stores what a coroutine
 * awaits, and Advance polls that wait and calls Resume once it is over. Stop or a destroyed owner
 * dooms the coroutine, but it can't be destroyed while busy_ is set, so Resume and Poll call
 * EndIfDoomed again after clearing it. An error is kept until Rethrow passes it on or Report logs
 * it.
 */
#include "engine/core/time/Coroutine.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/time/Scheduler.h"

namespace tallivar::detail {
namespace {

// Free blocks in steps of 64 bytes. With the address sanitizer nothing is pooled, so that it detects every use after free.
constexpr std::size_t blockStep = 64;
#ifdef __SANITIZE_ADDRESS__
constexpr std::size_t largestPooled = 0;
#else
constexpr std::size_t largestPooled = 4096;
#endif

struct FreeBlock {
    FreeBlock* next;
};
// Indexed by the number of steps: 100 bytes need two, so they use the list of 128-byte blocks. The
// lists have no lock, so they must be used from one thread.
constinit FreeBlock* freeBlocks[largestPooled / blockStep + 1] = {};

std::size_t StepsOf(std::size_t size) { return (size + blockStep - 1) / blockStep; }

}  // namespace

void* TakeCoroutineMemory(std::size_t size) {
    if (size > largestPooled) return ::operator new(size);
    FreeBlock*& first = freeBlocks[StepsOf(size)];
    return first ? std::exchange(first, first->next) : ::operator new(StepsOf(size) * blockStep);
}

void GiveBackCoroutineMemory(void* memory, std::size_t size) {
    if (size > largestPooled) return ::operator delete(memory);
    FreeBlock*& first = freeBlocks[StepsOf(size)];
    first = new (memory) FreeBlock{first};
}

Coroutine::~Coroutine() { Report(); }

bool Coroutine::Doomed() const {
    return stopped_ || !std::all_of(owners_.begin(), owners_.begin() + ownerCount_, [](ObjectKey owner) { return owner.Lives(); });
}

double Coroutine::SleepsUntil(ObjectKey host) const {
    const bool hostOwnsIt = std::all_of(owners_.begin(), owners_.begin() + ownerCount_, [host](ObjectKey owner) { return owner == host; });
    return hostOwnsIt ? wait_.NotBefore() : 0;
}

void Coroutine::WaitFor(const Wait& wait) {
    wait_ = wait;
    // The first wait hands a task to the scheduler, and only once. A task that ends without
    // waiting is not added here.
    if (std::exchange(unscheduledTask_, false)) The<Scheduler>().AddTask(shared_from_this());
}

void Coroutine::Resume() {
    if (busy_) throw std::logic_error("A routine was stepped from inside itself");
    // The resumed code may drop the last other reference to this state.
    const auto self = shared_from_this();
    EndIfDoomed();
    if (Ended()) return;
    busy_ = true;
    handle_.resume();
    busy_ = false;
    EndIfDoomed();
}

bool Coroutine::Advance(WaitMoment moment) {
    // A sweep still polls, which ends a doomed coroutine, but it doesn't resume this one.
    if (Poll(moment) && moment != WaitMoment::Sweep && !Ended()) Resume();
    return Ended();
}

bool Coroutine::Poll(WaitMoment moment) {
    if (Ended() || busy_) return Ended();
    // Checking the wait may run routines inside it, and those may stop this one.
    busy_ = true;
    const bool over = !Doomed() && wait_.IsOver(moment);
    busy_ = false;
    EndIfDoomed();
    return over || Ended();
}

void Coroutine::Stop() {
    stopped_ = true;
    EndIfDoomed();
}

void Coroutine::EndIfDoomed() {
    if (Ended() || busy_ || !Doomed()) return;
    const auto self = shared_from_this();
    if (!stopped_) {
        error_ = std::make_exception_ptr(Gone("The owner of what was awaited is gone"));
        // The error stays available to Rethrow, but Report won't log it.
        reported_ = true;
    }
    // The handle is emptied first, so that destructors run by destroy() see an ended coroutine and
    // can't destroy it a second time.
    std::exchange(handle_, nullptr).destroy();
}

void Coroutine::Rethrow() {
    if (!error_) return;
    reported_ = true;
    std::rethrow_exception(error_);
}

void Coroutine::Report() {
    if (error_ && !reported_) Guarded("A coroutine", [this] { Rethrow(); });
}

}  // namespace tallivar::detail
