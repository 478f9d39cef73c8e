/*
 * Shows pictures in forms: fixed ones, those of a record, which can be edited, and films played
 * from a file. The content of an editable picture travels in two shapes, as stored bytes for a
 * field or as a finished image for an icon of a static table. PonImagen tells them apart by the
 * type of the variant, and what people change goes back as an image.
 */
#include "basegui/display/ZImageWidget.h"
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/ZLabel.h"
#include "clientgui/forms/widgets/ZSvgWidget.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "core/model/ZCImagen.h"
#include "core/records/ZCCampoObjeto.h"
#include "devgui/image/ZImageEdit.h"

#include <QMovie>

// Pictures.

namespace {

/// That of a field as it is stored: it is unpacked when it has changed, and not with each key in another field.
QVariant ImagenDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    // Such an icon does not come from an object field, so it is asked for first. Without one the
    // image is null, which clears the widget.
    if (f.isControlCampoIconoTablaEstatica(c.objeto)) {
        const ZCImagen* icono = f.GetCampoIconoTablaEstaticaControl(c.objeto);
        return icono ? icono->GetImage() : QImage();
    }
    const ZCCampoObjeto* campo = f.GetCampoObjetoControl(c.objeto);
    return campo && !campo->IsEmpty() ? QVariant(campo->GetContenido().GetBytes()) : QVariant(QImage());
}

void PonImagen(ControlDeFormulario& c, const QVariant& valor)
{
    bool entera = true;
    QImage imagen = valor.value<QImage>();
    // Only stored bytes have to be unpacked, and only there can `entera` become false. An image
    // that arrives finished counts as whole.
    if (valor.type() == QVariant::ByteArray) {
        ZCCampoObjeto campo(ZCCampoObjeto::dibujo);
        campo.SetContenido(ZCBuffer(valor.toByteArray()));
        imagen = ImagenVisible(campo, 0, &entera);
    }
    WidgetDe<ZImageEdit>(c)->SetImagen(imagen, entera);
}

} // namespace

const TipoDeControl tipoDibujo = {CreaWidget<ZImageWidget>};

const TipoDeControl tipoImagenSvg = {CreaWidget<ZSvgWidget>};

const TipoDeControl tipoObjetoDibujo = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) -> QWidget* {
        auto* editor = new ZImageEdit(&f, true, Qt::AlignRight);
        // The editor is the picture inside, but the signal and the image belong to the outer
        // widget.
        c.editor = editor->m_pImageWidget;
        QObject::connect(editor, SIGNAL(imageChanged()), &f, SLOT(onControlObjetoDibujo_ImageChanged()));
        return editor;
    },
    nullptr,
    ImagenDe,
    PonImagen,
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZImageEdit>(c)->m_imagen); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& imagen) {
        f.ControlToFicha(c.objeto, imagen.value<QImage>());
        // The widget is tested after storing, and the modified mark is cleared only once the image
        // has been handed over.
        if (c.widget)
            WidgetDe<ZImageEdit>(c)->setModified(false);
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, bool solo) {
        // An icon of a static table is read-only even in a form that can be written.
        SoloLectura(WidgetDe<ZImageEdit>(c), solo || f.isControlCampoIconoTablaEstatica(c.objeto));
    },
};

const TipoDeControl tipoPelicula = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* etiqueta = new ZLabel(&f);
        // QLabel does not take ownership of a movie, so the label is made its parent and deletes
        // it.
        etiqueta->setMovie(new QMovie(etiqueta));
        return etiqueta;
    },
    nullptr,
    DireccionDe,
    [](ControlDeFormulario& c, const QVariant& fichero) {
        QMovie* pelicula = WidgetDe<ZLabel>(c)->movie();
        // The film that is running is stopped before the file changes. With an empty name it stays
        // stopped.
        pelicula->stop();
        pelicula->setFileName(fichero.toString());
        if (!fichero.toString().isEmpty())
            pelicula->start();
    },
};
