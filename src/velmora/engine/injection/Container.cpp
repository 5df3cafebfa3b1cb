#include "velmora/engine/injection/Container.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/injection/ScopeValidation.h"
#include "velmora/engine/tasks/Task.h"

#include <algorithm>
#include <deque>
#include <unordered_map>

namespace velmora {

struct Scope::Entry {
	TypeKey type;
	Constructor constructor;
	void* (*fromOwned)(Owned*);
	bool single;
	std::shared_ptr<void> holder;
	void* object = nullptr;  // as its own class

	static void Validate(Scope& scope, std::vector<std::string>& problems);
};

// One entry as found under one class or interface.
struct Scope::Listing {
	Entry* entry;
	Caster caster;  // null: under its own class
};

struct Scope::Parts {
	std::shared_ptr<Scope> parent;
	std::deque<Entry> entries;
	std::unordered_map<TypeKey, std::vector<Listing>> listings;
	std::vector<std::shared_ptr<IDisposable>> disposables;
	std::vector<std::function<void()>> whenDisposed;
	bool disposed = false;
};

namespace {

// The stack of types under construction, outermost first: for error messages and cycle detection.
std::vector<TypeKey>& UnderConstruction() {
	static std::vector<TypeKey> types;
	return types;
}

std::string Chain(TypeKey last) {
	std::string chain;
	for (TypeKey type : UnderConstruction()) chain += std::string(*type) + " -> ";
	return chain + std::string(*last);
}

class Constructing {
public:
	explicit Constructing(TypeKey type) {
		auto& types = UnderConstruction();
		if (std::find(types.begin(), types.end(), type) != types.end()) {
			throw InvalidOperationException("these need each other (make one Lazy): " + Chain(type));
		}
		types.push_back(type);
	}
	~Constructing() { UnderConstruction().pop_back(); }
};

}  // namespace

Scope::Scope(std::shared_ptr<Scope> parent) : parts(new Parts) { parts->parent = std::move(parent); }

Scope::~Scope() = default;

Scope::Entry& Scope::AddEntry(TypeKey type, Constructor constructor, void* (*fromOwned)(Owned*), bool single) {
	Entry& entry = parts->entries.emplace_back(Entry{type, constructor, fromOwned, single, nullptr});
	parts->listings[type].push_back({&entry, nullptr});
	return entry;
}

void Scope::SetLastInstance(std::shared_ptr<void> object) {
	Entry& entry = parts->entries.back();
	entry.object = object.get();
	entry.holder = std::move(object);
}

void Scope::Show(Entry& entry, TypeKey type, Caster caster) { parts->listings[type].push_back({&entry, caster}); }

void Scope::Hide(Entry& entry, TypeKey type) {
	std::erase_if(parts->listings[type], [&](const Listing& listing) { return listing.entry == &entry; });
}

void Scope::WhenDisposed(std::function<void()> action) { parts->whenDisposed.push_back(std::move(action)); }

void Scope::Build() {
	auto own = [this](TypeKey type) {
		std::vector<Found> found;
		for (const auto& listing : std::vector(parts->listings[type])) found.push_back(Obtain(listing));
		return found;
	};
	for (const auto& each : own(TypeKeyOf<IStartHook>::key)) static_cast<IStartHook*>(each.object)->Start();
	for (const auto& each : own(TypeKeyOf<IAsyncStartHook>::key)) {
		static_cast<IAsyncStartHook*>(each.object)->StartAsync(token()).Forget();
	}
}

void Scope::Dispose() {
	if (std::exchange(parts->disposed, true)) return;
	Log::Guard("Cancelling a scope", [this] { source.Cancel(); });
	// Newest first; what a Dispose still creates is disposed too.
	while (!parts->disposables.empty()) {
		auto disposable = std::move(parts->disposables.back());
		parts->disposables.pop_back();
		Log::Guard("Disposing a scope", [&] { disposable->Dispose(); });
	}
	for (const auto& action : std::exchange(parts->whenDisposed, {})) Log::Guard("Ending a scope", action);
	// Released only now, because services unsubscribe from each other while they are disposed.
	for (auto& entry : parts->entries) {
		entry.holder = nullptr;
		entry.object = nullptr;
	}
}

const Scope::Listing* Scope::LastListing(TypeKey type, Scope*& owner) {
	for (owner = this; owner; owner = owner->parts->parent.get()) {
		auto found = owner->parts->listings.find(type);
		if (found != owner->parts->listings.end() && !found->second.empty()) return &found->second.back();
	}
	return nullptr;
}

Scope::Found Scope::Find(TypeKey type, bool required) {
	Scope* owner;
	if (const auto* listing = LastListing(type, owner)) return owner->Obtain(*listing);
	if (required) ThrowMissing(type);
	return {};
}

void* Scope::FindLasting(TypeKey type) {
	Scope* owner;
	const auto* listing = LastListing(type, owner);
	if (!listing) ThrowMissing(type);
	const Entry& entry = *listing->entry;
	if (!entry.single) {
		throw InvalidOperationException(std::string(*type) +
			" is made anew for each request: take it as std::shared_ptr, not by reference, in " + Chain(type));
	}
	if (entry.object) return listing->caster ? listing->caster(entry.object) : entry.object;
	return owner->Obtain(*listing).object;
}

std::vector<Scope::Found> Scope::FindAll(TypeKey type) {
	std::vector<Found> all;
	if (parts->parent) all = parts->parent->FindAll(type);
	auto found = parts->listings.find(type);
	if (found == parts->listings.end()) return all;
	for (const auto& listing : std::vector(found->second)) all.push_back(Obtain(listing));
	return all;
}

Scope::Found Scope::Obtain(const Listing& listing) {
	Entry& entry = *listing.entry;
	const Caster caster = listing.caster;
	auto shown = [&](std::shared_ptr<void> holder, void* object) {
		return Found{std::move(holder), caster ? caster(object) : object};
	};
	if (entry.object) return shown(entry.holder, entry.object);
	if (parts->disposed)
		throw InvalidOperationException(std::string(*entry.type) + " was asked for after its scope had ended");

	Constructing constructing(entry.type);
	std::shared_ptr<Owned> made = Held(entry.constructor(*this));
	void* object = entry.fromOwned(made.get());
	if (entry.single) {
		entry.holder = made;
		entry.object = object;
		// Transients are disposed by whoever asked for them.
		if (auto* disposable = dynamic_cast<IDisposable*>(made.get())) {
			parts->disposables.push_back(std::shared_ptr<IDisposable>(made, disposable));
		}
	}
	return shown(std::move(made), object);
}

void Scope::ThrowMissing(TypeKey type) {
	throw InvalidOperationException("nobody registered " + std::string(*type) +
		(UnderConstruction().empty() ? std::string() : ", needed by " + Chain(type)));
}

void Scope::Entry::Validate(Scope& scope, std::vector<std::string>& problems) {
	if (scope.parts->parent) Validate(*scope.parts->parent, problems);
	for (Entry& entry : scope.parts->entries) {
		try {
			const Found made = scope.Obtain({&entry, nullptr});
			if (entry.single) continue;
			auto* disposable = dynamic_cast<IDisposable*>(static_cast<Owned*>(made.holder.get()));
			if (disposable) disposable->Dispose();
		} catch (const std::exception& error) {
			problems.emplace_back(error.what());
		}
	}
}

std::vector<std::string> ValidateScope(Scope& scope) {
	std::vector<std::string> problems;
	Scope::Entry::Validate(scope, problems);
	return problems;
}

} // namespace velmora
