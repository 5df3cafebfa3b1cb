#include "velmora/platform/core/networking/IPlatformNetworking.h"

#include "velmora/base/Exception.h"

#include <google/protobuf/util/json_util.h>

namespace velmora {

std::exception_ptr ReadResponse(const RawNetworkResponse& response, const TypeDescriptor& descriptor, void* data) {
	if (response.rawData.empty()) {
		if (response.statusCode > 0) return nullptr;
		return std::make_exception_ptr(FormatException("There is no answer to read."));
	}
	try {
		ReadJsonText(descriptor, data, response.rawData);
	} catch (const std::exception&) {
		return std::current_exception();
	}
	return nullptr;
}

std::exception_ptr ReadResponse(const RawNetworkResponse& response, google::protobuf::Message& message) {
	const auto status = google::protobuf::util::JsonStringToMessage(response.rawData, &message);
	return status.ok() ? nullptr : std::make_exception_ptr(FormatException(status.ToString()));
}

} // namespace velmora
