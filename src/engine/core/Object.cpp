/*
 * Names each object's lifetime by a slot and a generation, and runs the tasks that the object
 * owns. A reference is alive while its generation equals the table's entry for its slot, so ending
 * a life only bumps that entry. Launch lists a task before beginning it, EndLife cancels what is
 * listed, and the destructor only abandons it.
 */
#include "engine/core/Object.h"

#include "engine/core/Log.h"
#include "engine/core/Routine.h"

#include <fmt/core.h>

namespace engine {

namespace {
// The tables are zero pages until used, and need no construction, so static objects can come and go in any order.
constexpr uint32_t kMaxLivingObjects = 1 << 22;
uint32_t nextFreeSlot[kMaxLivingObjects];
uint32_t firstFreeSlot = 0;
uint32_t slotsUsed = 1; // Slot 0 is that of the empty reference.

uint32_t TakeSlot() {
    // Free slots are chained through nextFreeSlot, last freed first; 0 ends the chain.
    if (firstFreeSlot != 0) return std::exchange(firstFreeSlot, nextFreeSlot[firstFreeSlot]);
    if (slotsUsed == kMaxLivingObjects) throw std::length_error("too many living objects");
    return slotsUsed++;
}
} // namespace

uint32_t detail::lifeGenerations[kMaxLivingObjects];

void detail::ThrowDeadReference(const char* function, bool wasEverSet) {
    const std::string_view signature = function;
    const std::string_view type = signature.substr(std::min(signature.rfind('['), signature.size()));
    throw DeadReference(fmt::format("used {} reference {}", wasEverSet ? "a destroyed" : "an empty", type));
}

Object::Object() {
    life.slot = TakeSlot();
    life.generation = detail::lifeGenerations[life.slot];
}

Object::~Object() {
    ReleaseLife();
    for (const auto& routine : std::exchange(routines, {}))
        routine->Abandon();
}

std::string Object::Describe() const {
    return TypeName(typeid(*this));
}

TaskHandle Object::Start(Task<> task) {
    return Launch(std::move(task), false);
}

TaskHandle Object::Launch(Task<> task, bool endsWhenInactive) {
    if (ending) return {};
    std::erase_if(routines, [](const auto& routine) { return routine->IsDone(); });
    const auto routine = std::make_shared<detail::Routine>(std::move(task), this, endsWhenInactive);
    routines.push_back(routine);
    routine->Begin();
    return TaskHandle(routine);
}

void Object::CancelTasks(bool onlyThoseEndingWhenInactive) {
    if (routines.empty()) return;
    // Loops over a copy, because a task that unwinds may start another one and so change the list.
    for (const auto& routine : std::vector(routines)) {
        if (!onlyThoseEndingWhenInactive || routine->EndsWhenInactive()) routine->Cancel();
    }
}

void Object::EndLife() {
    // Dropping the cancelled frames may release the last shared owner, so the object is held until
    // the end.
    const auto keepAlive = weak_from_this().lock();
    ending = true;
    CancelTasks(false);
    routines.clear();
    ReleaseLife();
}

void Object::ReleaseLife() {
    if (!IsAlive()) return;
    // If slot 5 goes from generation 0 to 1, references holding 5 and 0 lapse, and the slot's next
    // object gets 5 and 1.
    ++detail::lifeGenerations[life.slot];
    nextFreeSlot[life.slot] = std::exchange(firstFreeSlot, life.slot);
}

} // namespace engine
