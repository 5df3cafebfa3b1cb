#include "velmora/base/Owned.h"

#include <atomic>
#include <mutex>
#include <vector>

namespace velmora {

namespace {

std::atomic<int> live = 0;

// Worker threads release objects too, hence the mutex. Both are leaked on purpose, to outlive static destructors.
std::mutex& ReleasedLock() {
	static auto* lock = new std::mutex;
	return *lock;
}

std::vector<Owned*>& Released() {
	static auto* released = new std::vector<Owned*>;
	return *released;
}

}  // namespace

Owned::Owned() { live.fetch_add(1, std::memory_order_relaxed); }

Owned::~Owned() {
	if (life_) life_->owner = nullptr;
	live.fetch_sub(1, std::memory_order_relaxed);
}

const std::shared_ptr<Owned::Life>& Owned::life() {
	if (!life_) life_ = std::make_shared<Life>(Life{this});
	return life_;
}

int Owned::liveCount() { return live.load(std::memory_order_relaxed); }

void Owned::Release(Owned* object) {
	std::lock_guard guard(ReleasedLock());
	Released().push_back(object);
}

void Owned::FreeReleased() {
	std::vector<Owned*> batch;
	while (true) {
		{
			std::lock_guard guard(ReleasedLock());
			batch.swap(Released());
		}
		if (batch.empty()) return;
		for (Owned* object : batch) delete object;
		batch.clear();
	}
}

OwnerHold::OwnerHold(const std::shared_ptr<Owned::Life>& life) {
	Owned* owner = life->owner;
	if (!owner) return;
	hold = life->holders.lock();
	if (!hold) {
		life->holders = owner->weak_from_this();
		hold = life->holders.lock();
	}
	// No shared_ptr has owned it yet: it is still being constructed, or lives on the stack of a test.
	const std::weak_ptr<Owned> never;
	exists = hold || (!life->holders.owner_before(never) && !never.owner_before(life->holders));
}

} // namespace velmora
