#include "base/disposable.h"

#include "base/clean_up.h"

#include <vector>

namespace zizod {
namespace {

/// Never destroyed: other static objects still let go of their references while the process ends.
std::vector<Disposable*>& unheld() {
    static union Lasting {
        Lasting() : objects() {}
        ~Lasting() {}
        std::vector<Disposable*> objects;
    } lasting;
    return lasting.objects;
}

} // namespace

Disposable::~Disposable() {
    if (anchor_) anchor_->object = nullptr;
}

void Disposable::dispose() {
    if (state_ != State::alive) return;
    state_ = State::disposing;
    const Ref<Disposable> keep = this;
    cleanUp([this] { detach(); });
    cleanUp([this] { onDispose(); });
    state_ = State::disposed;
    scope_.end();
    cleanUp([this] { releaseParts(); });
}

void Disposable::unreferenced() {
    if (!std::exchange(awaitsSweep_, true)) unheld().push_back(this);
}

void Disposable::sweep() {
    auto& objects = unheld();
    while (!objects.empty()) {
        Disposable* object = objects.back();
        objects.pop_back();
        object->awaitsSweep_ = false;
        if (object->references() > 0) continue;
        // Disposing holds the object for a moment, which brings it back to this list.
        if (object->disposed())
            delete object;
        else
            object->dispose();
    }
}

Ref<Disposable::Anchor> Disposable::anchor() {
    if (!anchor_) {
        anchor_ = make<Anchor>();
        anchor_->object = this;
    }
    return anchor_;
}

} // namespace zizod
