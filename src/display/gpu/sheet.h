#pragma once

#include <memory>
#include <vector>

namespace zizod {

/// A texture on the graphics card. Every one is an array of layers, so that one shader draws them all.
class Sheet {
public:
    static constexpr int LARGEST_SIDE = 4096;

    Sheet(int width, int height, int layers = 1);
    Sheet(const Sheet&) = delete;
    Sheet& operator=(const Sheet&) = delete;
    ~Sheet() { dead_->push_back(name); }

    /// Frees the textures of sheets that have gone. Until then quads that wait in a batch can still use them, and a
    /// sheet may outlive the graphics context.
    static void freeTheDead();

    const int width, height, layers;
    const unsigned name;

private:
    std::shared_ptr<std::vector<unsigned>> dead_;
};

} // namespace zizod
