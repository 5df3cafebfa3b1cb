#pragma once

#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"
#include "engine/injection/Container.h"
#include "engine/scene/Component.h"
#include "game/ui/controllers/IViewController.h"
#include "game/ui/controllers/ViewControllerContext.h"

class IconCacheProvider;

// The life of a view, without regard to its class: loads the template, instantiates it under a parent, remembers
// whether it is shown, and on disposal ends all work and destroys the view. Screens derive from ViewController<TView>.
class ViewControllerBase : public Owned, public virtual IViewController {
public:
	~ViewControllerBase() override;

	using IViewController::Load;
	Task<bool> Load(Ref<Object> parent, CancellationToken cancellation) override;
	// Completes the present view once more, without waiting for it.
	void ForceInitialize(CancellationToken cancellation) { OnLoadComplete(std::move(cancellation)).Forget(); }
	bool loaded() const override { return loaded_; }

	void ParentTo(Ref<Object> parent, bool worldPositionStays) override;
	void SetSiblingIndex(int index) override;
	void Enable() override { SetEnabled(true); }
	void Disable() override { SetEnabled(false); }
	bool enabled() const override { return !disabled; }

	// Never throws. The view goes one frame later.
	void Dispose() override;
	bool disposed() const { return disposed_; }
	// Cancelled with the controller. Every wait of a screen takes it, or a token that is linked to it.
	CancellationToken disposeToken() const { return disposeTokenSource.token(); }

	// The address of the template: the view's name, unless a controller says otherwise.
	virtual std::string viewAddress() const;
	// Null while there is no view.
	Ref<Object> viewObject() const { return viewObject_; }
	// The name of the controller's own class, for logs and analytics.
	std::string className() const;

protected:
	// The view's class as the scene knows it, and the typed reference that is kept pointing at the view.
	struct ViewSlot {
		const ComponentType& type;
		const ComponentType::Cast& cast;
		RefBase& reference;
	};
	ViewControllerBase(ViewControllerContext& context, ViewSlot slot);

	// Before the template is loaded.
	virtual Task<> PreLoad(CancellationToken) { co_return; }
	// The view exists: fill it, and bind its events and those of the caches.
	virtual Task<> OnLoadComplete(CancellationToken) { co_return; }
	// Once, before the disposables are disposed. The view may be gone already, or may never have come.
	virtual void OnDispose() {}
	virtual void DisposeView();

	// Takes a view that exists already.
	void SetView(Component& component);
	Task<> AdoptView(Ref<Component> component, CancellationToken cancellation, bool destroyViewOnDispose);

	// Field injection: `StoreService& storeService = Inject();` gets the singleton from the container.
	struct Injection {
		Scope& scope;
		template<class T>
		operator T&() const {
			return scope.Reference<T>();
		}
	};
	Injection Inject() const { return {resolver}; }

	// Disposes a child controller, handle or token together with this controller, and hands it back.
	template<class T>
	std::shared_ptr<T> Own(std::shared_ptr<T> child) {
		KeepUntilDisposed(child);
		return child;
	}
	// Owns a child and loads it. Null counts as a load that failed.
	Task<bool> LoadChild(std::shared_ptr<IViewController> child, Ref<Object> parent, CancellationToken cancellation);

	// The same for several at once, whose views then stand first under the parent, in this order.
	using Children = std::vector<std::shared_ptr<IViewController>>;
	Task<> LoadChildren(Children backToFront, Ref<Object> parent, CancellationToken cancellation);

	// This controller's own icons.
	IconCacheProvider& iconCacheProvider();

	ViewControllerContext& context;
	Scope& resolver;
	Analytics& analytics;
	IRemoteConfig& remoteConfig;
	ViewControllerFactory& viewControllerFactory;
	PopupFactory& popupFactory;
	Disposables disposables;

private:
	Task<bool> InstantiateView(Ref<Object> parent, CancellationToken cancellation);
	bool ReportCancelledLoad() const;
	void SetEnabled(bool enabled);
	void KeepUntilDisposed(std::shared_ptr<IDisposable> child);
	void CheckViewControllerLeak();

	const ViewSlot slot;
	CancellationSource disposeTokenSource;
	Token leakCheck;
	Ref<Object> viewObject_;
	std::shared_ptr<IconCacheProvider> icons;
	bool loaded_ = false;
	bool disabled = false;
	bool dontDestroyViewOnDispose = false;
	bool disposalBegun = false;
	bool disposed_ = false;
};
