#include "velmora/base/Exception.h"

namespace velmora {

ExceptionText Describe(const std::exception_ptr& exception) {
	if (!exception) return {};
	try {
		std::rethrow_exception(exception);
	} catch (const Exception& error) {
		return {error.typeName(), error.message(), {}};
	} catch (const std::exception& error) {
		return {"Exception", error.what(), {}};
	} catch (const Cancelled&) {
		return {"Cancelled", "The operation was cancelled.", {}};
	} catch (...) {
		return {"Exception", "Unknown failure", {}};
	}
}

std::exception_ptr InnerOf(const std::exception_ptr& exception) {
	if (!exception) return nullptr;
	try {
		std::rethrow_exception(exception);
	} catch (const Exception& error) {
		return error.inner();
	} catch (...) {
		return nullptr;
	}
}

bool IsCancelled(const std::exception_ptr& exception) {
	if (!exception) return false;
	try {
		std::rethrow_exception(exception);
	} catch (const Cancelled&) {
		return true;
	} catch (...) {
		return false;
	}
}

} // namespace velmora
