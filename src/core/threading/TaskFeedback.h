#pragma once

#include <exception>
#include <memory>

#include "core/threading/Executor.h"

namespace Brenvik {

/// How a task reports to whoever asked for it: `OnStart`, and then one of the others. Callbacks may be left out.
template <class T> class TaskFeedback {
public:
    using OnFinishAction = Engine::Callback<T>;
    using OnErrorAction = Engine::Callback<std::exception_ptr>;

    TaskFeedback() = default;
    TaskFeedback(Action onStart, Action onCancel, OnFinishAction onFinish, OnErrorAction onError)
        : onStart(std::move(onStart)), onCancel(std::move(onCancel)), onFinish(std::move(onFinish)),
          onError(std::move(onError)) {}
    TaskFeedback(Action onCancel, OnFinishAction onFinish, OnErrorAction onError)
        : TaskFeedback({}, std::move(onCancel), std::move(onFinish), std::move(onError)) {}

    void OnStart() const { onStart(); }
    void OnCancel() const { onCancel(); }
    void OnFinish(T result) const { onFinish(std::move(result)); }
    void OnError(std::exception_ptr exception) const { onError(std::move(exception)); }

private:
    Action onStart, onCancel;
    OnFinishAction onFinish;
    OnErrorAction onError;
};

/// A feedback whose callbacks run on another executor's thread, normally that of whoever asked, in the order of the
/// calls.
template <class T> class ExecutorTaskFeedbackWrapper : public TaskFeedback<T> {
public:
    /// They run on the calling thread.
    explicit ExecutorTaskFeedbackWrapper(const TaskFeedback<T>& feedback)
        : ExecutorTaskFeedbackWrapper(feedback, std::make_shared<Executor>()) {}

    ExecutorTaskFeedbackWrapper(const TaskFeedback<T>& feedback, const std::shared_ptr<Executor>& executor)
        : TaskFeedback<T>([=] { executor->Post([=] { feedback.OnStart(); }); },
                          [=] { executor->Post([=] { feedback.OnCancel(); }); },
                          [=](T result) { executor->Post([=] { feedback.OnFinish(result); }); },
                          [=](std::exception_ptr error) { executor->Post([=] { feedback.OnError(error); }); }) {}
};

}
