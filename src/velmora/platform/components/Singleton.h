#pragma once

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/scene/World.h"

namespace velmora {

// Singletons for scene components, reached through T::Instance(). Derive T from one of these templates and define the
// constant TypeName, which also names its object. The templates differ in how the instance is created. The manager
// variants survive scene loads and disable any second instance.

// Finds the instance in the loaded scene.
template<class T, class Base = Component>
class Singleton : public Base {
public:
	using Base::Base;

	// Null when there is none.
	static T* Instance() {
		if (!instance && World::exists()) instance = World::Current().template Find<T>();
		return instance.get();
	}
	static void SetInstance(T* component) { instance = component; }
	static bool IsValid() { return static_cast<bool>(instance); }
	// Forgets the instance without destroying it.
	static void Clear() { instance = nullptr; }
	static void Reset() {
		if (instance) instance->object().Destroy();
	}

private:
	static inline Ref<T> instance;
};

// Created on first use, unless the app is quitting. Derived templates implement MakeInstance.
template<class T, class Base>
class SingletonOnDemand : public Singleton<T, Base> {
public:
	using Singleton<T, Base>::Singleton;

	static T* Instance() {
		T* found = Singleton<T, Base>::Instance();
		return found ? found : Create();
	}
	static T* Create() {
		T* found = Singleton<T, Base>::Instance();
		if (found || !World::exists() || AppLifecycle::Current().isQuitting()) return found;
		T::MakeInstance();
		return Singleton<T, Base>::Instance();
	}
};

// Created as a component on a new object.
template<class T, class Base = Component>
class AutoCreateSingleton : public SingletonOnDemand<T, Base> {
public:
	using SingletonOnDemand<T, Base>::SingletonOnDemand;

	static void MakeInstance() {
		T& made = Object::Make(T::TypeName).template Add<T>();
		Singleton<T, Base>::SetInstance(&made);
	}
};

// Created from the template called TypeName. Null if there is no such template.
template<class T, class Base = Component>
class AutoLoadSingleton : public SingletonOnDemand<T, Base> {
public:
	using SingletonOnDemand<T, Base>::SingletonOnDemand;

	static void MakeInstance() {
		Log::Guard(T::TypeName, [] { Register(Templates::Get(T::TypeName)->Instantiate()); });
	}
	static Task<> CreateAsync() {
		const Ref<Object> made = co_await Templates::Instantiate(AssetKey(T::TypeName), nullptr);
		if (made) Register(*made);
	}

private:
	static void Register(Object& made) {
		T* component = made.Find<T>();
		if (!component) return made.Destroy();
		made.SetName(T::TypeName);
		Singleton<T, Base>::SetInstance(component);
	}
};

// Adds the behaviour of a manager to one of the singletons above.
template<class T, class SingletonOfT>
class ManagerOf : public SingletonOfT {
public:
	using SingletonOfT::SingletonOfT;

	void OnCreated() override {
		if (SingletonOfT::IsValid()) throw InvalidOperationException("Duplicated manager");
		this->object().SurviveSceneLoads();
		SingletonOfT::OnCreated();
	}
};

template<class T, class Base = Component>
using Manager = ManagerOf<T, Singleton<T, Base>>;
template<class T, class Base = Component>
using AutoCreateManager = ManagerOf<T, AutoCreateSingleton<T, Base>>;
template<class T, class Base = Component>
using AutoLoadManager = ManagerOf<T, AutoLoadSingleton<T, Base>>;

} // namespace velmora
