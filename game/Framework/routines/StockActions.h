#pragma once

// The steps that come with the framework: DelayAction, LogAction, LoadTextAction, SequenceAction, ParallelAction.

#include <deque>
#include <memory>
#include <string>

#include "engine/core/Log.h"
#include "game/Framework/routines/NodeAction.h"

namespace tallivar {

// Finishes after scaled seconds.
class DelayAction : public NodeAction {
public:
    explicit DelayAction(float delayTime) : delayTime_(delayTime) {}

private:
    void OnStartImplement() override;

    float delayTime_;
};

// Writes a line and finishes at once, whatever the level.
class LogAction : public NodeAction {
public:
    explicit LogAction(std::string line, LogLevel level = LogLevel::Info) : line_(std::move(line)), level_(level) {}

private:
    void OnStartImplement() override;

    std::string line_;
    LogLevel level_;
};

// Fetches a text from the web.
class LoadTextAction : public NodeAction {
public:
    explicit LoadTextAction(std::string url) : url_(std::move(url)) {}

    // Empty unless it has finished.
    const std::string& TextValue() const { return text_; }

private:
    void OnStartImplement() override { Run(Download()); }
    Routine Download();

    std::string url_;
    std::string text_;
};

// A step made of steps, which fails when one of them does. Ending it disposes those that haven't begun and lets the others run on.
class CompositeAction : public NodeAction {
public:
    // Before the start.
    void AddAction(std::shared_ptr<NodeAction> step) { waiting_.push_back(std::move(step)); }

protected:
    void StartPart(NodeAction& step);
    virtual void OnPartComplete() = 0;

    std::deque<std::shared_ptr<NodeAction>> waiting_;

private:
    void OnDisposeHandle() override;
};

// One step after the other.
class SequenceAction : public CompositeAction {
private:
    void OnStartImplement() override { OnPartComplete(); }
    void OnPartComplete() override;
};

// All steps side by side.
class ParallelAction : public CompositeAction {
private:
    void OnStartImplement() override;
    void OnPartComplete() override;

    size_t unfinished_ = 0;
};

}  // namespace tallivar
