/*
 * Swaps the shown figure for that of a new id: the old one goes at once, the files are loaded
 * after the delay, and the new figure is scheduled and added before "complete" is posted.
 */
#include "ui/animation/skeletal_loader.h"

#include "display/stage.h"
#include "shell/assets.h"

namespace zizod {

void SkeletalLoader::skeletonId(int id) {
    if (id == id_ || disposed()) return;
    // Ends the wait for an earlier id, whose callback would otherwise build a second figure.
    waiting_.renew();
    if (figure_) std::exchange(figure_, nullptr)->dispose();
    removeAll(true);
    id_ = id;
    if (delayLoadTimer <= 0) return load();
    after(waiting_, delayLoadTimer, [this] { load(); });
}

void SkeletalLoader::load() {
    Assets::enqueueSkeletal(id_);
    Assets::load(waiting_, [this] { build(); });
}

void SkeletalLoader::build() {
    figure_ = make<SkeletalAnimation>(std::to_string(id_), IAnimation::UNLIMITED_FRAMES, Stage::get().frameRate());
    figure_->schedule();
    add(figure_);
    dispatchEventWith("complete");
}

void SkeletalLoader::onDispose() {
    waiting_.end();
    if (figure_) figure_->dispose();
    Container::onDispose();
}

} // namespace zizod
