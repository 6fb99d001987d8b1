#pragma once

// The framework's steps: DelayAction, LogAction, LoadTextAction, SequenceAction, ParallelAction.

#include <deque>
#include <memory>
#include <string>

#include "engine/core/Log.h"
#include "game/Framework/routines/NodeAction.h"

namespace tallivar {

// Waits for a number of scaled seconds.
class DelayAction : public NodeAction {
public:
    explicit DelayAction(float delayTime) : delayTime_(delayTime) {}

private:
    void OnStartImplement() override;

    float delayTime_;
};

// Writes a line to the log and finishes at once, at any log level.
class LogAction : public NodeAction {
public:
    explicit LogAction(std::string line, LogLevel level = LogLevel::Info) : line_(std::move(line)), level_(level) {}

private:
    void OnStartImplement() override;

    std::string line_;
    LogLevel level_;
};

// Loads a text from the web.
class LoadTextAction : public NodeAction {
public:
    explicit LoadTextAction(std::string url) : url_(std::move(url)) {}

    // The loaded text. Empty until the step has finished successfully.
    const std::string& TextValue() const { return text_; }

private:
    void OnStartImplement() override { Run(Download()); }
    Routine Download();

    std::string url_;
    std::string text_;
};

// A step that consists of several steps, and fails if one of them fails. Ending it cancels the steps that haven't begun yet; others
// continue.
class CompositeAction : public NodeAction {
public:
    // Adds a step. Only call this before the start.
    void AddAction(std::shared_ptr<NodeAction> step) { waiting_.push_back(std::move(step)); }

protected:
    void StartPart(NodeAction& step);
    virtual void OnPartComplete() = 0;

    std::deque<std::shared_ptr<NodeAction>> waiting_;

private:
    void OnDisposeHandle() override;
};

// Runs its steps one after another.
class SequenceAction : public CompositeAction {
private:
    void OnStartImplement() override { OnPartComplete(); }
    void OnPartComplete() override;
};

// Runs all its steps at the same time.
class ParallelAction : public CompositeAction {
private:
    void OnStartImplement() override;
    void OnPartComplete() override;

    size_t unfinished_ = 0;
};

}  // namespace tallivar
