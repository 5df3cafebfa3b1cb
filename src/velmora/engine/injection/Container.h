#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/TypeKey.h"
#include "velmora/engine/tasks/Cancellation.h"

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

namespace velmora {

template<class T>
class Task;
class Scope;

// Entry points: when a scope is built, it calls everything that is registered under these interfaces.
class IStartHook {
public:
	virtual ~IStartHook() = default;
	virtual void Start() = 0;
};
// The same as a coroutine, which the scope does not await. Its token is cancelled when the scope is disposed.
class IAsyncStartHook {
public:
	virtual ~IAsyncStartHook() = default;
	virtual Task<void> StartAsync(CancellationToken token) = 0;
};

// A singleton that is resolved on first use. It breaks circular dependencies.
template<class T>
class Lazy {
public:
	explicit Lazy(Scope& scope) : scope(&scope) {}
	T& operator*() const;
	T* operator->() const { return &**this; }

private:
	Scope* scope;
	mutable T* found = nullptr;
};

template<class T>
inline constexpr bool isHolder = false;
template<class T>
inline constexpr bool isHolder<std::shared_ptr<T>> = true;
template<class T>
inline constexpr bool isHolder<std::vector<T>> = true;
template<class T>
inline constexpr bool isHolder<Lazy<T>> = true;

// The dependency injection container. A class is registered in one line, and its constructor's parameters declare its
// dependencies: a reference (singletons only), a std::shared_ptr, a std::vector of these for everything registered
// under an interface, or Lazy. Singletons are created on first request. Scopes nest: a child resolves what its parent
// has.
class Scope : public Owned, public IDisposable {
public:
	struct Entry;

	// Chooses the types under which an entry is resolved. By default that is its own class.
	template<class T>
	class Registration {
	public:
		Registration(Scope& scope, Entry& entry) : scope(scope), entry(entry) {}

		// Only under these interfaces.
		template<class... Interfaces>
		Registration& As() {
			scope.Hide(entry, TypeKeyOf<T>::key);
			return AlsoAs<Interfaces...>();
		}
		// Under its own class and these interfaces.
		template<class... Interfaces>
		Registration& AlsoAs() {
			(scope.Show(entry, TypeKeyOf<Interfaces>::key, &Scope::Cast<T, Interfaces>), ...);
			return *this;
		}

	private:
		Scope& scope;
		Entry& entry;
	};

	explicit Scope(std::shared_ptr<Scope> parent = nullptr);
	~Scope() override;

	template<class T>
	Registration<T> Singleton() {
		return Register<T>(&Scope::Construct<T>, true);
	}
	// A new object for each request.
	template<class T>
	Registration<T> Transient() {
		return Register<T>(&Scope::Construct<T>, false);
	}
	// Registers an existing object. The scope does not dispose it.
	template<class T>
	Registration<T> Instance(std::shared_ptr<T> object) {
		auto registration = Register<T>(nullptr, true);
		SetLastInstance(std::const_pointer_cast<std::remove_const_t<T>>(std::move(object)));
		return registration;
	}

	// Runs when the scope is disposed, after its objects were.
	void WhenDisposed(std::function<void()> action);

	// Runs the build actions, then the start hooks: the plain ones, then the asynchronous ones, which are not awaited.
	void Build();
	// Disposes the singletons that the scope created, newest first, and only then releases them.
	void Dispose() override;
	// Cancelled when the scope is disposed. Valid from the start.
	CancellationToken token() const { return source.token(); }

	// Resolves the last registration. Throws when there is none.
	template<class T>
	std::shared_ptr<T> Get() {
		auto found = Find(TypeKeyOf<std::remove_const_t<T>>::key, true);
		return std::shared_ptr<T>(std::move(found.holder), static_cast<T*>(found.object));
	}
	// Null when nothing is registered.
	template<class T>
	std::shared_ptr<T> TryGet() {
		auto found = Find(TypeKeyOf<std::remove_const_t<T>>::key, false);
		return std::shared_ptr<T>(std::move(found.holder), static_cast<T*>(found.object));
	}
	// Every registration, in the order in which they were made, outer scopes first.
	template<class T>
	std::vector<std::shared_ptr<T>> GetAll() {
		std::vector<std::shared_ptr<T>> all;
		for (auto& each : FindAll(TypeKeyOf<std::remove_const_t<T>>::key)) {
			all.push_back(std::shared_ptr<T>(std::move(each.holder), static_cast<T*>(each.object)));
		}
		return all;
	}
	// A singleton, which lives as long as its scope.
	template<class T>
	T& Reference() {
		return *static_cast<T*>(FindLasting(TypeKeyOf<std::remove_const_t<T>>::key));
	}

	// Constructs an unregistered class: its constructor takes the given arguments first, and the rest is injected. The
	// caller disposes it.
	template<class T, class... Arguments>
	std::shared_ptr<T> Create(Arguments&&... arguments) {
		return Held(New<T>(*this, std::forward<Arguments>(arguments)...));
	}

	// Method injection: calls a member function with its parameters resolved.
	template<class Object, class Class, class... Parameters>
	void Call(Object& object, void (Class::*function)(Parameters...)) {
		(object.*function)(Resolve<Parameters>()...);
	}

private:
	struct Found {
		std::shared_ptr<void> holder;
		void* object = nullptr;
	};
	using Constructor = Owned* (*)(Scope& scope);
	using Caster = void* (*)(void* object);

	// A placeholder argument that converts to whatever the constructor's parameter asks for.
	template<class Made>
	struct Dependency {
		Scope& scope;

		template<class T>
			requires(!isHolder<std::remove_const_t<T>> && !std::is_same_v<std::remove_const_t<T>, Made> &&
				!std::is_same_v<std::remove_const_t<T>, Dependency>)
		operator T&() const {
			return scope.Resolve<T&>();
		}
		template<class T>
		operator std::shared_ptr<T>() const {
			return scope.Get<T>();
		}
		template<class T>
		operator std::vector<std::shared_ptr<T>>() const {
			return scope.GetAll<T>();
		}
		template<class T>
		operator Lazy<T>() const {
			return Lazy<T>(scope);
		}
	};

	template<class Parameter>
	Parameter Resolve() {
		using T = std::remove_cvref_t<Parameter>;
		if constexpr (std::is_same_v<T, Scope>)
			return *this;
		else if constexpr (isHolder<T>)
			return Dependency<void>{*this};
		else
			return Reference<T>();
	}

	static constexpr std::size_t MostDependencies = 40;

	// Deduces the constructor's arity: appends placeholders to the given arguments until a constructor matches.
	template<class T, std::size_t count = 0, class... Arguments>
	static T* New(Scope& scope, Arguments&&... arguments) {
		if constexpr (requires { new T(std::forward<Arguments>(arguments)...); })
			return new T(std::forward<Arguments>(arguments)...);
		else if constexpr (count < MostDependencies)
			return New<T, count + 1>(scope, std::forward<Arguments>(arguments)..., Dependency<T>{scope});
		else
			static_assert(!sizeof(T),
				"the class is abstract, or no constructor takes the given arguments and then only services: "
				"references, shared_ptr, vector or Lazy");
	}
	template<class T>
	static Owned* Construct(Scope& scope) {
		return New<T>(scope);
	}
	// Entries store a void* to the registered class; these casts adjust it to an interface, or from Owned.
	template<class T, class Interface>
	static void* Cast(void* object) {
		return static_cast<Interface*>(static_cast<T*>(object));
	}
	template<class T>
	static void* FromOwned(Owned* object) {
		return static_cast<T*>(object);
	}

	template<class T>
	Registration<T> Register(Constructor constructor, bool single) {
		void* (*fromOwned)(Owned*) = nullptr;
		if constexpr (std::is_base_of_v<Owned, T>) fromOwned = &Scope::FromOwned<T>;
		Entry& entry = AddEntry(TypeKeyOf<T>::key, constructor, fromOwned, single);
		return Registration<T>(*this, entry);
	}

	Entry& AddEntry(TypeKey type, Constructor constructor, void* (*fromOwned)(Owned*), bool single);
	void SetLastInstance(std::shared_ptr<void> object);
	void Show(Entry& entry, TypeKey type, Caster caster);
	void Hide(Entry& entry, TypeKey type);

	struct Listing;
	const Listing* LastListing(TypeKey type, Scope*& owner);
	Found Find(TypeKey type, bool required);
	void* FindLasting(TypeKey type);
	std::vector<Found> FindAll(TypeKey type);
	Found Obtain(const Listing& listing);
	[[noreturn]] static void ThrowMissing(TypeKey type);

	struct Parts;
	std::unique_ptr<Parts> parts;
	CancellationSource source;
};

template<class T>
T& Lazy<T>::operator*() const {
	if (!found) found = &scope->Reference<T>();
	return *found;
}

} // namespace velmora
