/*
 * Loads a view, holds what belongs to it and takes both down again. Load instantiates the template
 * named by viewAddress, or uses a view that SetView has already put in place, and then runs
 * OnLoadComplete; AdoptView goes straight from SetView to OnLoadComplete. Child controllers, asset
 * handlers and the icon cache pass through Own, so that Dispose can release them. The leak check
 * finds controllers whose view was destroyed while nobody disposed them.
 */
#include "game/ui/controllers/ViewControllerBase.h"

#include "game/events/ViewControllerLeakCheckEvent.h"
#include "game/icons/AddressableHandler.h"
#include "game/logging/AppLogger.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/TaskGroups.h"

#include <cxxabi.h>

namespace critters {

namespace {

EXCEPTION(MissingComponentException, Exception);

// Wraps a failure in an exception that names the address and carries the original one. A missing
// template is thrown inside the try block to get the same treatment.
Object& Instantiate(const Template* source, const std::string& address, Object* parent, Scope& scope) {
	try {
		if (!source) throw InvalidOperationException("The template could not be loaded");
		return source->Instantiate(parent, &scope);
	} catch (const std::exception&) {
		const ExceptionText cause = Describe(std::current_exception());
		throw Exception("<color=red>" + address + " load exception!</color> " + cause.message + " : " + cause.stack,
			std::current_exception());
	}
}

} // namespace

ViewControllerBase::ViewControllerBase(ViewControllerContext& context, ViewSlot slot)
	: context(context),
	  resolver(context.resolver),
	  analytics(context.analytics),
	  remoteConfig(context.remoteConfig),
	  viewControllerFactory(context.viewControllerFactory),
	  popupFactory(context.popupFactory),
	  slot(slot),
	  leakCheck(ViewControllerLeakCheckEvent::Bind(this, &ViewControllerBase::CheckViewControllerLeak)) {
	disposables.Add(leakCheck);
}

// Ends the event binding even if Dispose was never called, since the event would otherwise reach a
// destroyed controller.
ViewControllerBase::~ViewControllerBase() { leakCheck->Dispose(); }

Task<bool> ViewControllerBase::Load(Ref<Object> parent, CancellationToken cancellation) {
	// The linked token lives as long as the controller, since screens pass it to tasks that outlast the load.
	const auto link = std::make_shared<CancellationSource>(std::initializer_list{cancellation, disposeToken()});
	const CancellationToken linked = link->token();
	Own(MakeToken([link] { link->Cancel(); }));

	co_await PreLoad(cancellation);
	if (viewObject_) {
		viewObject_->Inject(resolver);
		if (parent) viewObject_->SetParent(parent.get(), false);
	} else if (!co_await InstantiateView(parent, linked)) {
		co_return ReportCancelledLoad();
	}
	viewObject_->SetName(viewAddress());
	if (disabled) viewObject_->SetActive(false);
	// A cancellation noticed here skips OnLoadComplete, although the view exists by now. It stays
	// until the controller is disposed.
	if (linked.isCancelled()) co_return ReportCancelledLoad();

	co_await OnLoadComplete(linked);
	co_return true;
}

Task<bool> ViewControllerBase::InstantiateView(Ref<Object> parent, CancellationToken cancellation) {
	cancellation.ThrowIfCancelled();
	// Recorded before the wait, because a destroyed parent tests false just like one that was
	// never given. Only the first case must stop the load; without a parent the view is still
	// instantiated.
	const bool wantsParent = parent != Ref<Object>();
	const std::string address = viewAddress();
	// Owning the handler keeps hold of the template's asset until the controller is disposed.
	const auto handler = Own(Make<AddressableHandler<Template>>(AssetKey(address)));
	co_await handler->UntilIsLoaded(cancellation);
	if (cancellation.isCancelled() || (wantsParent && !parent)) co_return false;

	Object& made = Instantiate(handler->loadedAsset().get(), address, parent.get(), resolver);
	for (const auto& component : made.components()) {
		if (!component->type().As(*component, slot.cast)) continue;
		SetView(*component);
		co_return true;
	}
	// No controller refers to the new object yet, so it would stay in the scene if it were not
	// destroyed before the throw.
	made.Destroy();
	throw MissingComponentException(
		Format("The view component {0} is missing on the loaded object {1}", slot.type.name, address));
}

bool ViewControllerBase::ReportCancelledLoad() const {
	AppLogger::Warn("View " + viewAddress() + " Load was cancelled.", "Load");
	return false;
}

// Fills the typed view reference of the derived class together with viewObject_. From then on
// loaded_ stays true even when the object is destroyed, and CheckViewControllerLeak relies on that
// difference.
void ViewControllerBase::SetView(Component& component) {
	slot.reference.Point(component.type().As(component, slot.cast), &component);
	viewObject_ = &component.object();
	loaded_ = true;
}

Task<> ViewControllerBase::AdoptView(
	Ref<Component> component, CancellationToken cancellation, bool destroyViewOnDispose) {
	SetView(*component);
	dontDestroyViewOnDispose = !destroyViewOnDispose;
	if (disabled) viewObject_->SetActive(false);
	co_await OnLoadComplete(cancellation);
}

Task<bool> ViewControllerBase::LoadChild(
	std::shared_ptr<IViewController> child, Ref<Object> parent, CancellationToken cancellation) {
	if (!child) co_return false;
	// The child is owned before its load starts, so it is disposed with this controller even if
	// the load fails or is cancelled.
	co_return co_await Own(child)->Load(parent, cancellation);
}

Task<> ViewControllerBase::LoadChildren(Children backToFront, Ref<Object> parent, CancellationToken cancellation) {
	std::vector<AnyTask> loads;
	for (const auto& child : backToFront) loads.push_back(LoadChild(child, parent, cancellation));
	co_await WhenAll(std::move(loads));
	cancellation.ThrowIfCancelled();
	// Parallel loads can finish in any order, so the siblings are sorted afterwards. Missing or
	// unloaded children use up no index: if the second of three is null, the others get 0 and 1.
	for (int index = 0; const auto& child : backToFront) {
		if (child && child->loaded()) child->SetSiblingIndex(index++);
	}
}

void ViewControllerBase::KeepUntilDisposed(std::shared_ptr<IDisposable> child) {
	if (!child) return;
	// The disposables have already been released by now, so a latecomer is disposed at once.
	if (disposed_) return child->Dispose();
	disposables.Add(std::move(child));
}

void ViewControllerBase::ParentTo(Ref<Object> parent, bool worldPositionStays) {
	if (!viewObject_) return AppLogger::Warn("Cannot parent ViewController view because it is not loaded.");
	viewObject_->SetParent(parent.get(), worldPositionStays);
}

void ViewControllerBase::SetSiblingIndex(int index) { viewObject_->SetSiblingIndex(index); }

void ViewControllerBase::SetEnabled(bool enabled) {
	// Kept as a flag too, because Load and AdoptView apply it to a view that arrives later.
	disabled = !enabled;
	if (viewObject_) viewObject_->SetActive(enabled);
}

std::string ViewControllerBase::viewAddress() const {
	if (slot.type.name.empty()) throw InvalidOperationException("The view of " + className() + " is not registered");
	return std::string(slot.type.name);
}

std::string ViewControllerBase::className() const {
	const std::unique_ptr<char, decltype(&std::free)> demangled(
		abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr), &std::free);
	const std::string_view name = demangled.get();
	// The template arguments go first, since they may contain colons themselves:
	// "critters::A<critters::B>" becomes "critters::A" and then "A". A name without a namespace
	// stays whole, because rfind then gives npos and adding 1 wraps to 0.
	const std::string_view withoutArguments = name.substr(0, name.find('<'));
	return std::string(withoutArguments.substr(withoutArguments.rfind(':') + 1));
}

// Created lazily: most controllers, for example those of cards, never need it.
IconCacheProvider& ViewControllerBase::iconCacheProvider() {
	if (!icons) icons = Own(resolver.Create<IconCacheProvider>());
	return *icons;
}

void ViewControllerBase::Dispose() {
	// Set before any step runs, so a call to Dispose from within a step returns immediately.
	if (std::exchange(disposalBegun, true)) return;
	// An exception in one step must not prevent the next from releasing what it holds.
	const auto attempt = [this](const auto& step) {
		try {
			step();
		} catch (const std::exception&) {
			AppLogger::Exception(Exception(Format("Dispose failed {0}", className()), std::current_exception()));
		}
	};
	// OnDispose comes first, while the view and the owned objects still exist for it to use.
	attempt([this] { OnDispose(); });
	attempt([this] { DisposeView(); });
	attempt([this] { disposables.Dispose(); });
	attempt([this] { disposeTokenSource.Cancel(); });
	disposed_ = true;
}

void ViewControllerBase::DisposeView() {
	// A view adopted from another view's template can be left in place for its owner.
	if (viewObject_ && !dontDestroyViewOnDispose) viewObject_->DestroyAfter(0);
}

void ViewControllerBase::CheckViewControllerLeak() {
	// A leak is a view that was loaded once and whose object has gone, while the controller was
	// not disposed.
	if (!loaded_ || viewObject_ || disposed_) return;
	const std::string name = className();
	AppLogger::Exception(Exception("ViewController leak detected: " + name));
	try {
		Dispose();
	} catch (const std::exception&) {
		AppLogger::Exception(Exception("Failed to dispose leaked ViewController: " + name, std::current_exception()));
	}
}

} // namespace critters
