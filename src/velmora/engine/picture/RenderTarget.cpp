/*
 * Copies the screen or another target into an off-screen renderbuffer and reads the result back as
 * RGB bytes. Both copies go through Blit, which stretches the whole source over the whole target.
 * Binding objects switch the framebuffer for one scope and put the former one back, also when
 * ReadRgb throws. The calls need a current GL context; graphicsApi and screenSize check for one
 * and have an answer without it.
 */
#include "velmora/engine/picture/RenderTarget.h"

#include "velmora/engine/device/Device.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <stdexcept>

namespace velmora {

namespace {

constexpr GLuint ScreenFramebuffer = 0;

// Binds a framebuffer while it lives.
class Binding {
public:
	// Reading and drawing have separate binding points in OpenGL ES 3, so the former framebuffer
	// is queried for the same point that is then changed. That lets Blit hold one of each.
	Binding(GLenum target, GLuint framebuffer) : target(target) {
		glGetIntegerv(
			target == GL_READ_FRAMEBUFFER ? GL_READ_FRAMEBUFFER_BINDING : GL_DRAW_FRAMEBUFFER_BINDING, &former);
		glBindFramebuffer(target, framebuffer);
	}
	~Binding() { glBindFramebuffer(target, former); }

private:
	const GLenum target;
	GLint former = 0;
};

} // namespace

std::string_view RenderTarget::graphicsApi() { return SDL_GL_GetCurrentContext() ? OpenGLES3 : "none"; }

PixelSize RenderTarget::screenSize() {
	PixelSize size{Device::Current().screen.width, Device::Current().screen.height};
	// The drawable size is in pixels and can exceed the window's nominal size on high-density
	// displays.
	if (SDL_GL_GetCurrentContext()) SDL_GL_GetDrawableSize(SDL_GL_GetCurrentWindow(), &size.width, &size.height);
	return size;
}

RenderTarget::RenderTarget(PixelSize size) : size_(size) {
	glGenRenderbuffers(1, &colors);
	glBindRenderbuffer(GL_RENDERBUFFER, colors);
	glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, size.width, size.height);
	glGenFramebuffers(1, &framebuffer);
	const Binding drawing(GL_DRAW_FRAMEBUFFER, framebuffer);
	glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors);
}

RenderTarget::~RenderTarget() {
	glDeleteFramebuffers(1, &framebuffer);
	glDeleteRenderbuffers(1, &colors);
}

void RenderTarget::CopyScreen() { Blit(ScreenFramebuffer, screenSize()); }

void RenderTarget::CopyFrom(const RenderTarget& source) { Blit(source.framebuffer, source.size_); }

void RenderTarget::Blit(unsigned source, PixelSize sourceSize) {
	const Binding reading(GL_READ_FRAMEBUFFER, source);
	const Binding drawing(GL_DRAW_FRAMEBUFFER, framebuffer);
	// The scissor test clips blits too.
	const bool wasClipping = glIsEnabled(GL_SCISSOR_TEST);
	glDisable(GL_SCISSOR_TEST);
	glBlitFramebuffer(
		0, 0, sourceSize.width, sourceSize.height, 0, 0, size_.width, size_.height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
	if (wasClipping) glEnable(GL_SCISSOR_TEST);
}

std::vector<std::uint8_t> RenderTarget::ReadRgb() const {
	const Binding reading(GL_READ_FRAMEBUFFER, framebuffer);
	if (glCheckFramebufferStatus(GL_READ_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
		throw std::runtime_error("The render target is incomplete");
	// RGBA is the one format that every device reads back, and its rows come from the bottom up.
	const std::size_t width = size_.width;
	std::vector<std::uint8_t> rgba(width * size_.height * 4);
	glPixelStorei(GL_PACK_ALIGNMENT, 1);
	glReadPixels(0, 0, size_.width, size_.height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
	std::vector<std::uint8_t> rgb(width * size_.height * 3);
	std::uint8_t* to = rgb.data();
	// Starts at the last row to turn the picture over: with a height of 3 the rows are taken as 2,
	// 1, 0.
	for (int row = size_.height - 1; row >= 0; --row) {
		const std::uint8_t* from = rgba.data() + row * width * 4;
		// The source advances by four bytes and the target by three, which drops alpha.
		for (std::size_t x = 0; x < width; ++x, from += 4) to = std::copy_n(from, 3, to);
	}
	return rgb;
}

} // namespace velmora
