/*
 * Makes the drawing classes known to the registry and the file formats known to Content, and hooks
 * drawing into the frame. RegisterDrawing does it in one go; the two functions before it turn the
 * bytes of a picture file into a texture. Base classes registered here stand before those derived
 * from them, such as Texture before FileTexture and Renderer before MeshRenderer, and enumerations
 * before the classes that use them.
 */
#include "engine/content/Content.h"
#include "engine/drawing/Backdrop.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/FileTexture.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/MaterialReader.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/TrailRenderer.h"
#include "engine/drawing/VectorTexture.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"

namespace Engine {
namespace {

// Works in two steps: the file is decoded at once, and the texture is made when the returned
// function is called. A damaged or oversized file therefore throws here, before there is a
// texture.
Content::Maker PreparePicture(const Bytes& file, std::string_view) {
    const auto picture = std::make_shared<Picture>(DecodePicture(file, Texture::LargestSide));
    // The shared pointer lets the function be copied without copying the pixels. Calling it moves
    // them out, so it can make the texture just once.
    return [picture] {
        auto texture = Texture::FromPixels(picture->width, picture->height, std::move(picture->pixels));
        texture->UseMipmaps(); // screens show a picture at many sizes
        return texture;
    };
}

// Needs no second step: the bytes go to the VectorTexture as text, and the finished asset is
// returned.
std::unique_ptr<Asset> ReadVectorPicture(const Bytes& file, std::string_view) {
    return std::make_unique<VectorTexture>(std::string(file.begin(), file.end()));
}

}

void RegisterDrawing() {
    Enumeration<Texture::Wrap>("TextureWrap", {{"Clamp", Texture::Wrap::Clamp}, {"Repeat", Texture::Wrap::Repeat}});
    Enumeration<Texture::Filter>("TextureFilter", {{"Point", Texture::Filter::Point},
                                                   {"Bilinear", Texture::Filter::Bilinear},
                                                   {"Trilinear", Texture::Filter::Trilinear}});
    Class<Texture, Asset>("Texture");
    Class<Sprite, Asset>("Sprite")
        .Field("texture", &Sprite::texture)
        .Field("rect", &Sprite::rect)
        .Field("pivot", &Sprite::pivot)
        .Field("border", &Sprite::border)
        .Field("pixelsPerUnit", &Sprite::pixelsPerUnit);
    Class<Mesh, Asset>("Mesh");
    Class<Shader, Asset>("Shader");
    Class<Material, Asset>("Material");
    // One preparer does for the three endings, because DecodePicture goes by the first bytes of
    // the file: a JPEG that is named png is still read.
    for (const char* ending : {"png", "jpg", "jpeg"}) Content::AddPreparer(ending, typeid(Texture), &PreparePicture);
    // Registered under Texture although it makes a VectorTexture, so an svg is found where a plain
    // texture is asked for.
    Content::AddReader("svg", typeid(Texture), &ReadVectorPicture);
    Content::AddJsonReader(typeid(Shader), &ReadShader);
    Content::AddJsonReader(typeid(Material), &ReadMaterial);

    Class<Light, Component>("Light");
    Enumeration<Camera::Clear>("CameraClear", {{"Background", Camera::Clear::Background},
                                               {"Depth", Camera::Clear::Depth},
                                               {"Nothing", Camera::Clear::Nothing}});
    Class<FileTexture, Texture>("FileTexture");
    Class<VectorTexture, Texture>("VectorTexture");
    // The field of view is given as a getter and a setter, so a change passes through
    // SetFieldOfView. The others are pointers to members and involve no code of the camera.
    Class<Camera, Component>("Camera")
        .Property("fieldOfView", &Camera::GetFieldOfView, &Camera::SetFieldOfView, 7693236774739431590u)
        .Field("near", &Camera::near)
        .Field("far", &Camera::far)
        .Field("orthographic", &Camera::orthographic)
        .Field("halfHeight", &Camera::halfHeight)
        .Field("background", &Camera::background)
        .Field("clear", &Camera::clear)
        .Field("layers", &Camera::layers)
        .Field("order", &Camera::order)
        .Field("target", &Camera::target);

    // Stands before SkinnedRenderer, whose localBounds is an optional of this type.
    RecordClass<Bounds>("Bounds").Field("centre", &Bounds::centre).Field("extents", &Bounds::extents);
    // What the renderers share is registered once, on their base; the classes below add just their
    // own members. MeshRenderer, for one, names its mesh but takes `materials` from here.
    Class<Renderer, Component>("Renderer")
        .Property("shown", &Renderer::IsShown, &Renderer::SetShown, 10079786803102571338u)
        .Field("sortingOrder", &Renderer::sortingOrder)
        .Field("materials", &Renderer::materials);
    Class<MeshRenderer, Renderer>("MeshRenderer").Field("mesh", &MeshRenderer::mesh);
    // Both rootBone and localBounds may stay unset: the renderer then uses its own transform as
    // the root and the bounds of the mesh.
    Class<SkinnedRenderer, Renderer>("SkinnedRenderer")
        .Field("mesh", &SkinnedRenderer::mesh)
        .Field("bones", &SkinnedRenderer::bones)
        .Field("rootBone", &SkinnedRenderer::rootBone)
        .Field("localBounds", &SkinnedRenderer::localBounds);
    Class<Backdrop, Renderer>("Backdrop").Field("picture", &Backdrop::picture).Field("painter", &Backdrop::painter);
    Class<SpriteRenderer, Renderer>("SpriteRenderer")
        .Field("sprite", &SpriteRenderer::sprite)
        .Field("colour", &SpriteRenderer::colour)
        .Field("flipX", &SpriteRenderer::flipX)
        .Field("flipY", &SpriteRenderer::flipY);
    // The four properties go through setters, while the width, the least step and the width curve
    // are plain members.
    Class<TrailRenderer, Renderer>("TrailRenderer")
        .Property("lifeTime", &TrailRenderer::GetLifeTime, &TrailRenderer::SetLifeTime, 17026663802262374567u)
        .Property("gradient", &TrailRenderer::GetGradient, &TrailRenderer::SetGradient, 2797528301340009561u)
        .Property("startColour", &TrailRenderer::GetStartColour, &TrailRenderer::SetStartColour, 6523536465998885069u)
        .Property("emitting", &TrailRenderer::IsEmitting, &TrailRenderer::SetEmitting, 14884033565306451884u)
        .Field("width", &TrailRenderer::width)
        .Field("leastStep", &TrailRenderer::leastStep)
        .Field("widthCurve", &TrailRenderer::widthCurve);

    // From here on the frame's draw event leads to Drawing::DrawFrame. The lambda captures
    // nothing, so it depends on no object that could be gone by then.
    Frame::OnDraw().Add([] { Drawing::DrawFrame(); });
}

}
