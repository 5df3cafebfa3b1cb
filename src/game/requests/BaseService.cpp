#include "game/requests/BaseService.h"

#include "game/events/GameRestartEvent.h"
#include "game/events/ViewControllerLeakCheckEvent.h"
#include "game/logging/AppLogger.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewardPack.h"
#include "velmora/base/text/Format.h"

namespace critters {

void BaseService::Dispose() {
	disposeTokenSource.Cancel();
	disposables.Dispose();
}

void BaseService::Expect(Task<BaseResponse<>> request, const char* caller, int line) {
	constexpr auto check = [](std::shared_ptr<BaseService> self, Task<BaseResponse<>> request,
							   CallSite site) -> Task<> { self->Accept(co_await request, site.caller, site.line); };
	check(SharedFrom(this), std::move(request), {caller, line}).Forget();
}

bool BaseService::Accept(const BaseResponse<>& answer, const char* caller, int line) {
	if (answer.error()) RestartGame(RequestException(answer.code, caller, line));
	return answer.success();
}

void BaseService::Refuse(std::string_view reason, std::int32_t code, const char* caller, int line) {
	AppLogger::Error(reason, caller, line);
	RestartGame(RequestException(code, caller, line));
}

void BaseService::Compare(std::int64_t expected, std::int64_t actual, const std::string& valueName, CallSite site) {
	if (actual == expected) return;
	if (!valueName.empty()) {
		exceptionDataBuffer.Set("expected" + valueName, Format("{0}", expected));
		exceptionDataBuffer.Set("actual" + valueName, Format("{0}", actual));
	}
	Fail(AnswerCode::Mismatch, site);
}

void BaseService::Fail(std::int32_t code, CallSite site) {
	RestartGame(RequestException(code, site.caller, site.line));
}

std::int64_t BaseService::HashOf(const RewardPack* pack) { return pack ? pack->GetStableHashCode() : 0; }

void BaseService::RestartForAccount() {
	Restart(std::make_exception_ptr(Exception("Expected game restart")), RestartReason::AnotherAccount, nullptr);
}

void BaseService::RestartGame(const std::exception_ptr& exception) {
	Restart(exception, RestartReason::Failure, &exceptionDataBuffer);
}

void BaseService::Restart(
	const std::exception_ptr& exception, RestartReason reason, const OrderedMap<std::string, std::string>* data) {
	// The restart destroys all views, so none of them is a leak.
	ViewControllerLeakCheckEvent::Dispose();
	AppLogger::Exception(exception, data);
	GameRestartEvent::Trigger(reason);
}

} // namespace critters
