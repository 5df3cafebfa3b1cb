#pragma once

#include "base/events/BindToken.h"
#include "base/time/TimeSpan.h"
#include "engine/tasks/Cancellation.h"
#include "game/shell/LoadOverlayView.h"

// Blocks the screen while the game waits for the backend or the platform. The overlay stays until every operation has
// been closed, by its caller or by its time-out.
//
//     const Token operation = loadOverlay.AddOperation(TimeSpan::FromSeconds(10));
//     co_await storeService.Purchase(product, disposeToken());
//     operation->Dispose();
class LoadOverlayViewController final : public Owned, public IDisposable {
public:
	explicit LoadOverlayViewController(LoadOverlayView& view) : view(&view) {}

	// Disposing the token closes the operation.
	Token AddOperation(TimeSpan timeout);
	void Show();
	void Hide();
	// Time-outs no longer fire.
	void Dispose() override { disposeTokenSource.Cancel(); }

private:
	void RemoveOperation();

	const Ref<LoadOverlayView> view;
	int openOperations = 0;
	CancellationSource disposeTokenSource;
};
