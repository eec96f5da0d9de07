/*
 * Decodes sound and video files that lie whole in memory, with FFmpeg. A Track reads the file
 * through its own read and seek callbacks, picks one stream and hands out the decoded frames in
 * turn. decodeSound drains such a track in one go and turns it into stereo samples. PictureStream
 * holds one picture to show and one decoded ahead, and swaps them as the caller's time passes. It
 * has to be advanced before the first convert, because the constructor fills just the picture
 * ahead.
 */
#include "platform/media_stream.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <cstring>

#include "platform/bad_document.h"
#include "platform/owned.h"

namespace zizod {
namespace {

// Counts single values, not pairs: 44100 * 2 * 60 * 20 = 105,840,000, twenty minutes in about 212
// MB. It is tested between frames, so the last frame may go a little beyond.
constexpr size_t MOST_SAMPLES = size_t(mixer::RATE) * 2 * 60 * 20;
constexpr int64_t MOST_PIXELS = 4096 * 4096;

using Frame = Owned<AVFrame, av_frame_free>;

// The library may have swapped the buffer for another since the start, so the one that the context
// holds now is freed, and first, as the context doesn't free it.
void freeInput(AVIOContext* input) {
    av_freep(&input->buffer);
    avio_context_free(&input);
}

/// Decodes one track of a file in memory.
class Track {
public:
    Track(std::string_view file, const std::string& name, AVMediaType type) : file_(file) {
        openFile(name);
        const AVCodec* codec = nullptr;
        index_ = av_find_best_stream(format_.get(), type, -1, -1, &codec, 0);
        if (index_ < 0) return;
        decoder_.reset(avcodec_alloc_context3(codec));
        avcodec_parameters_to_context(decoder_.get(), stream().codecpar);
        decoder_->pkt_timebase = stream().time_base;
        decoder_->max_pixels = MOST_PIXELS;
        if (avcodec_open2(decoder_.get(), codec, nullptr) < 0) throw BadDocument(name, "can't be decoded");
    }

    bool exists() const { return decoder_ != nullptr; }
    const AVStream& stream() const { return *format_->streams[index_]; }

    /// False at the end. Damaged packets are left out.
    bool next(AVFrame& frame) {
        // One packet can give several frames or none, so the decoder is asked first and fed when
        // it has nothing ready. At the end of the file a null packet makes it give out the frames
        // it still holds; the failure after that ends the track.
        while (avcodec_receive_frame(decoder_.get(), &frame) < 0) {
            if (drained_) return false;
            drained_ = av_read_frame(format_.get(), packet_.get()) < 0;
            if (drained_ || packet_->stream_index == index_)
                avcodec_send_packet(decoder_.get(), drained_ ? nullptr : packet_.get());
            av_packet_unref(packet_.get());
        }
        return true;
    }

private:
    void openFile(const std::string& name) {
        [[maybe_unused]] static const bool quiet = (av_log_set_level(AV_LOG_QUIET), true);
        constexpr int room = 1 << 15;
        // The callbacks get this address, so a Track must stay where it was made, and the bytes
        // behind file_ must outlive it.
        input_.reset(avio_alloc_context(static_cast<uint8_t*>(av_malloc(room)), room, 0, this, read, nullptr, seek));
        AVFormatContext* opening = avformat_alloc_context();
        opening->pb = input_.get();
        // Other formats, such as play lists, could make the library open further files and addresses.
        opening->format_whitelist = av_strdup("mov,matroska,flv,ogg,mp3,wav,flac");
        if (avformat_open_input(&opening, "", nullptr, nullptr) < 0) throw BadDocument(name, "no sound or video file");
        // On failure the library has already freed the context, so it gets its owner only now.
        format_.reset(opening);
        if (avformat_find_stream_info(opening, nullptr) < 0) throw BadDocument(name, "its tracks can't be read");
    }

    static int read(void* track, uint8_t* into, int most) {
        auto& self = *static_cast<Track*>(track);
        const size_t size = self.file_.copy(reinterpret_cast<char*>(into), most, self.offset_);
        self.offset_ += size;
        return size ? int(size) : AVERROR_EOF;
    }

    static int64_t seek(void* track, int64_t offset, int whence) {
        auto& self = *static_cast<Track*>(track);
        const auto size = int64_t(self.file_.size());
        if (whence == AVSEEK_SIZE) return size;
        // The end itself is a valid place: the next read copies nothing and reports the end.
        // Beyond it, copy() in read would throw.
        if ((whence & ~AVSEEK_FORCE) != SEEK_SET || offset < 0 || offset > size) return -1;
        return self.offset_ = offset;
    }

    std::string_view file_;
    int64_t offset_ = 0;
    // Stands before format_ so that it is freed after it: the format context still points here.
    Owned<AVIOContext, freeInput> input_;
    Owned<AVFormatContext, avformat_close_input> format_;
    Owned<AVCodecContext, avcodec_free_context> decoder_;
    Owned<AVPacket, av_packet_free> packet_{av_packet_alloc()};
    int index_ = -1;
    bool drained_ = false;
};

} // namespace

Samples decodeSound(const Bytes& file, const std::string& name) {
    Track track(file, name, AVMEDIA_TYPE_AUDIO);
    if (!track.exists()) return {};
    Samples samples;
    const Owned<SwrContext, swr_free> resampler(swr_alloc());
    // The first frame sets up the resampler with its rate, layout and format. A null frame brings
    // out the samples that it still holds back.
    const auto convert = [&](AVFrame* from) {
        const Frame to(av_frame_alloc());
        av_channel_layout_default(&to->ch_layout, 2);
        to->sample_rate = mixer::RATE;
        to->format = AV_SAMPLE_FMT_S16;
        if (swr_convert_frame(resampler.get(), to.get(), from) < 0) throw BadDocument(name, "unusable samples");
        const auto* first = reinterpret_cast<const int16_t*>(to->data[0]);
        samples.insert(samples.end(), first, first + to->nb_samples * 2);
    };
    for (const Frame frame(av_frame_alloc()); samples.size() < MOST_SAMPLES && track.next(*frame);) {
        if (frame->ch_layout.order == AV_CHANNEL_ORDER_UNSPEC)
            av_channel_layout_default(&frame->ch_layout, frame->ch_layout.nb_channels);
        convert(frame.get());
    }
    if (swr_is_initialized(resampler.get())) convert(nullptr);
    samples.shrink_to_fit(); // It is kept for good.
    return samples;
}

struct PictureStream::State {
    State(Bytes bytes, const std::string& name) : file(std::move(bytes)), track(file, name, AVMEDIA_TYPE_VIDEO) {}

    /// After the last picture `due` is the time at which that has been shown long enough.
    void readAhead() {
        more = track.next(*coming);
        const AVStream& stream = track.stream();
        const int64_t stamp = coming->best_effort_timestamp;
        if (more && stamp != AV_NOPTS_VALUE) {
            if (!origin) origin = stamp;
            // With a time base of 1/90000, an origin of 9000 and a stamp of 12000, the picture is
            // due at 3000 / 90000 = 0.033 s.
            due = (double(stamp) - double(*origin)) * av_q2d(stream.time_base);
        } else {
            due += stream.avg_frame_rate.num > 0 ? 1 / av_q2d(stream.avg_frame_rate) : 1 / 25.0;
        }
    }

    // Stands before track, which looks into these bytes without a copy.
    Bytes file;
    Track track;
    Frame shown{av_frame_alloc()}, coming{av_frame_alloc()};
    Owned<SwsContext, sws_freeContext> converter;
    std::optional<int64_t> origin;
    double due = 0;
    bool more = false;
};

PictureStream::PictureStream(Bytes file, const std::string& name)
    : state_(std::make_unique<State>(std::move(file), name)) {
    if (state_->track.exists()) state_->readAhead();
    if (!state_->more) throw BadDocument(name, "holds no picture");
    // A first picture without a stamp would otherwise be due one frame late.
    state_->due = 0;
}

PictureStream::~PictureStream() = default;

bool PictureStream::advanceTo(double seconds) {
    bool moved = false;
    // Late calls skip pictures: with one every 0.04 s, a first call at 0.1 passes those of 0, 0.04
    // and 0.08, keeps the last as shown and leaves the one of 0.12 ahead.
    for (; state_->more && state_->due <= seconds; moved = true) {
        std::swap(state_->shown, state_->coming);
        state_->readAhead();
    }
    return moved;
}

bool PictureStream::over(double seconds) const { return !state_->more && seconds >= state_->due; }

void PictureStream::convert(Bitmap& into) {
    const AVFrame& frame = *state_->shown;
    // The old converter is released to the call, which gives it back when sizes and format are
    // unchanged and otherwise frees it for a new one.
    state_->converter.reset(sws_getCachedContext(state_->converter.release(), frame.width, frame.height,
                                                 AVPixelFormat(frame.format), frame.width, frame.height,
                                                 AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    if (!state_->converter) return;
    // The converter works in blocks and leaves out a last one that doesn't fit into the row.
    into.width = (frame.width + 15) / 16 * 16;
    into.height = frame.height;
    into.pixels.resize(size_t(into.width) * into.height);
    uint8_t* const planes[4] = {reinterpret_cast<uint8_t*>(into.pixels.data())};
    const int strides[4] = {into.width * 4};
    sws_scale(state_->converter.get(), frame.data, frame.linesize, 0, frame.height, planes, strides);
    if (into.width != frame.width) into = into.cut(0, 0, frame.width, frame.height);
}

} // namespace zizod
