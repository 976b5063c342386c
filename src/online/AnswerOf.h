#pragma once

#include "engine/core/Waits.h"

namespace online {

/// Waits for the answer of an outside service: `ask` is given the callback to pass on. An answer that comes after
/// the task has ended is harmless.
template <class T, class Ask>
engine::Task<T> AnswerOf(Ask ask) {
    const engine::Completion<T> answer;
    ask([answer](T value) { answer.TrySet(std::move(value)); });
    co_return co_await answer;
}

} // namespace online
