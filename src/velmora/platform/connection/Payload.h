#pragma once

#include "velmora/base/records/Record.h"

#include <functional>
#include <memory>
#include <type_traits>

namespace google::protobuf {
class Message;
}

namespace velmora {

// The type-erased body of a request, response or push message: a protocol-buffers message, or anything that can be
// written as JSON. Copies share the value. Thanks to this class, only the typed entry points of the connection are
// templates.
class Payload {
public:
	using Message = google::protobuf::Message;

	// An empty body. As the target of a response, it discards the data.
	Payload() = default;
	template<class T>
	Payload(std::shared_ptr<T> shared) : value_(shared) {
		if constexpr (std::is_base_of_v<Message, T>)
			message_ = shared.get();
		else
			descriptor_ = &DescriptorOf<T>::descriptor;
	}
	template<class T>
	static Payload Of(T value = {}) {
		return std::make_shared<T>(std::move(value));
	}

	bool isEmpty() const { return !value_; }
	// T must be the type of the stored value.
	template<class T>
	T& As() const {
		return *static_cast<T*>(value_.get());
	}

	// For serializers. Either message() or descriptor() is set.
	Message* message() const { return message_; }
	const TypeDescriptor* descriptor() const { return descriptor_; }
	void* value() const { return value_.get(); }

private:
	std::shared_ptr<void> value_;
	Message* message_ = nullptr;
	const TypeDescriptor* descriptor_ = nullptr;
};

using PayloadProducer = std::function<Payload()>;

// A subscription to push messages. Each message is decoded into a new object from makeTarget and passed to `receive`.
struct PushHandler {
	PayloadProducer makeTarget;
	std::function<void(const Payload& push)> receive;

	template<class T>
	static PushHandler For(std::function<void(const T& push)> callback) {
		return {[] { return Payload::Of<T>(); }, [callback](const Payload& push) { callback(push.As<T>()); }};
	}
};

} // namespace velmora
