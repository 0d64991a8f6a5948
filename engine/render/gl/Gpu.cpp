/*
 * Runs the OpenGL work on one detached thread that makes the context and keeps it current. Callers
 * post tasks to a queue and wait for them, so to them each call looks like a plain function that
 * may throw. Between tasks, when the queue is empty, the thread uses the time to work ahead.
 */
#include "engine/render/gl/Gpu.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <string_view>
#include <thread>

#include "engine/render/gl/GlRenderer.h"

namespace Zorvan {

namespace {

constexpr const char* NoOpenGl =
    "OpenGL ES 3 is not available: install a graphics driver or Mesa (libgl1-mesa-dri)";

// False for a display that can't give an ES 3 context, so that the next can be tried. No config or
// surface is asked for, as pictures are drawn into framebuffers and read back.
bool MakeContext(EGLDisplay display) {
  if (display == EGL_NO_DISPLAY || !eglInitialize(display, nullptr, nullptr)) return false;
  const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
  eglBindAPI(EGL_OPENGL_ES_API);
  const EGLContext context = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
  return context && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context);
}

// Graphics cards by their devices, which needs no display and suits every vendor's driver; then
// Mesa's own choice, which ends at the software rasteriser.
std::vector<EGLDisplay> Displays() {
  std::vector<EGLDisplay> displays;
  const auto list =
      reinterpret_cast<PFNEGLQUERYDEVICESEXTPROC>(eglGetProcAddress("eglQueryDevicesEXT"));
  const auto ask = reinterpret_cast<PFNEGLQUERYDEVICESTRINGEXTPROC>(
      eglGetProcAddress("eglQueryDeviceStringEXT"));
  EGLDeviceEXT devices[8];
  EGLint count = 0;
  if (list && ask && list(std::size(devices), devices, &count)) {
    for (const EGLDeviceEXT device : std::span(devices, count)) {
      const char* extensions = ask(device, EGL_EXTENSIONS);
      // Software devices are passed over here because the entry added last can still end at a
      // software rasteriser. Taken here, one might come before a graphics card.
      if (extensions && std::string_view(extensions).find("software") != std::string_view::npos) {
        continue;
      }
      displays.push_back(eglGetPlatformDisplay(EGL_PLATFORM_DEVICE_EXT, device, nullptr));
    }
  }
  displays.push_back(
      eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr));
  return displays;
}

// Null until the thread has tried the displays, and for good where none of them gave a context.
std::atomic<GlRenderer*> StartedRenderer;

class GpuThread {
 public:
  // Never destroyed, and EGL never terminated: that would unload the driver under its own threads.
  static GpuThread& Shared() {
    static GpuThread* const thread = new GpuThread;
    return *thread;
  }

  // Blocks until the work is done, which is why it may capture the caller's variables by
  // reference. What the work throws comes out of done.get() here. Called on the GPU thread itself,
  // it would wait for ever.
  void Run(const std::function<void(GlRenderer&)>& work) {
    std::packaged_task<void()> task([&] {
      if (!_renderer) throw GraphicsError(NoOpenGl);
      work(*_renderer);
    });
    std::future<void> done = task.get_future();
    {
      const std::lock_guard lock(_mutex);
      _tasks.push_back(std::move(task));
    }
    _posted.notify_one();
    done.get();
  }

 private:
  GpuThread() {
    std::thread([this] { Serve(); }).detach();
  }

  void Serve() {
    // Stops at the first display whose context could be made current, so the order of Displays is
    // the order of preference. The renderer comes after it because its constructor already calls
    // GL.
    if (std::ranges::any_of(Displays(), MakeContext)) _renderer = std::make_unique<GlRenderer>();
    StartedRenderer = _renderer.get();
    while (true) {
      std::unique_lock lock(_mutex);
      _posted.wait(lock, [this] { return !_tasks.empty(); });
      std::packaged_task<void()> task = std::move(_tasks.front());
      _tasks.pop_front();
      // Let go of while the task runs, so that other threads can post meanwhile.
      lock.unlock();
      task();
      lock.lock();
      const bool isIdle = _tasks.empty();
      lock.unlock();
      if (isIdle && _renderer) _renderer->WorkAhead();
    }
  }

  std::mutex _mutex;
  std::condition_variable _posted;
  std::deque<std::packaged_task<void()>> _tasks;
  std::unique_ptr<GlRenderer> _renderer;
};

}  // namespace

void Gpu::Start() {
  // The task does nothing, but it is served only once the displays have been tried. So a return
  // means that the renderer is there, and a failure throws.
  GpuThread::Shared().Run([](GlRenderer&) {});
}

bool Gpu::IsSoftware() {
  Start();
  return StartedRenderer.load()->IsSoftware();
}

void Gpu::Read(const std::shared_ptr<RenderTexture>& target, std::span<Color32> pixels) {
  GpuThread::Shared().Run([&](GlRenderer& renderer) { renderer.Read(target, pixels); });
}

void Gpu::Prepare(const std::shared_ptr<RenderTexture>& target) {
  GpuThread::Shared().Run([&](GlRenderer& renderer) { renderer.Prepare(target); });
}

int Gpu::FramesDrawn() {
  // Starts nothing: before the first picture the pointer is null and the count 0.
  const GlRenderer* renderer = StartedRenderer;
  return renderer ? renderer->FramesDrawn.load() : 0;
}

int Gpu::ShadowMapsDrawn() {
  const GlRenderer* renderer = StartedRenderer;
  return renderer ? renderer->ShadowMapsDrawn.load() : 0;
}

}  // namespace Zorvan
