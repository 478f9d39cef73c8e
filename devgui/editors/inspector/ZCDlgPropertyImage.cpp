/*
 * Lets the user change the size and format of a picture in a small property tree. The entries stay
 * in m_modelo until the dialog is accepted, so that cancelling leaves the picture as it was. The
 * canvas reaches the dialog through a function that is installed here at program start; it applies
 * the entries only if they differ from the picture.
 */
#include "devgui/editors/inspector/ZCDlgPropertyImage.h"

#include "basegui/editors/ZCLabelTextIcon.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/inspector/ZCPropertyImageDelegate.h"
#include "devgui/editors/inspector/ZCPropertyImageModel.h"
#include "devgui/editors/inspector/ZCPropertyTreeView.h"
#include "devgui/image/ZCImageEditorCanvas.h"

#include <QHBoxLayout>
#include <QPushButton>
#include <QVBoxLayout>

// The canvas knows no property trees.
static const bool abrePropiedadesDeImagen = [] {
    ZCImageEditorCanvas::m_dialogoPropiedades = [](ZCImagen* imagen, QWidget* parent,
                                                   const std::function<void()>& antes) {
        ZCDlgPropertyImage dialogo(imagen, parent);
        // IsModified is asked so that `antes` does not run when nothing is going to change.
        if (dialogo.exec() == QDialog::Accepted && dialogo.IsModified())
            dialogo.AplicaPropiedades(antes);
    };
    return true;
}();

ZCDlgPropertyImage::ZCDlgPropertyImage(ZCImagen* image, QWidget* parent)
    : QDialog(parent), m_imagen(image), m_modelo(new ZCPropertyImageModel(image, this))
{
    // Read here just to keep the compiler from warning of an unused variable.
    Q_UNUSED(abrePropiedadesDeImagen)
    setWindowTitle(tr("Propiedades"));
    ConstruyeControles();
}

void ZCDlgPropertyImage::ConstruyeControles()
{
    auto* arbol = new ZCPropertyTreeView(this);
    arbol->setItemDelegate(new ZCPropertyImageDelegate(this));
    arbol->setModel(m_modelo);
    arbol->setMinimumWidth(300);
    auto* aceptar = new QPushButton(tr("Aceptar"), this);
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, [this, arbol] {
        arbol->setFocus(); // an open cell is stored first
        accept();
    });
    auto* cancelar = new QPushButton(tr("Cancelar"), this);
    connect(cancelar, &QPushButton::clicked, this, &QDialog::reject);
    auto* imagen = new ZCLabelTextIcon(this);
    // The ratio is kept, so 200 x 100 becomes 64 x 32, and smaller pictures are enlarged: 16 x 16
    // becomes 64 x 64.
    imagen->setIcono(QPixmap::fromImage(m_imagen->GetImage().scaled(64, 64, Qt::KeepAspectRatio)));
    imagen->setTexto(tr("Resolución: %1 x %2\nNúmero de colores: %3")
                         .arg(QString::number(m_imagen->width()), QString::number(m_imagen->height()),
                              QString::number(m_imagen->GetNumeroColores())));
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(imagen);
    columna->addWidget(arbol);
    auto* botones = new QHBoxLayout;
    botones->addWidget(aceptar);
    botones->addWidget(cancelar);
    columna->addLayout(botones);
    // The dialog takes the size that its content asks for and cannot be resized by hand.
    columna->setSizeConstraint(QLayout::SetFixedSize);
    setTabOrder(aceptar, cancelar);
    setTabOrder(arbol, aceptar);
}

// Compared with the picture itself, so a value that was changed and set back counts as unmodified.
bool ZCDlgPropertyImage::IsModified() const
{
    return m_modelo->Ancho != m_imagen->width() || m_modelo->Alto != m_imagen->height() ||
           m_modelo->Formato != m_imagen->getFormato();
}

void ZCDlgPropertyImage::AplicaPropiedades(const std::function<void()>& antes)
{
    accept();
    const bool otroTamano = m_modelo->Ancho != m_imagen->width() || m_modelo->Alto != m_imagen->height();
    QImage nueva;
    if (otroTamano) {
        // A 10 x 10 picture set to 16 x 8 loses its two lowest lines and gains six columns, which
        // QImage fills with pixel value 0. The result is null when memory cannot be had, and it is
        // checked before anything of the picture has changed.
        nueva = m_imagen->EnSuFormato().copy(0, 0, m_modelo->Ancho, m_modelo->Alto);
        if (nueva.isNull()) {
            GetGestorMensajes()->Send(tr("No hay memoria para una imagen de %1 x %2")
                                          .arg(QString::number(m_modelo->Ancho), QString::number(m_modelo->Alto)),
                                      ZCGestorMensajes::Aviso);
            return;
        }
    }
    // After the step that can fail and before the first write, so the caller still sees the old
    // picture.
    if (antes)
        antes();
    if (otroTamano)
        m_imagen->GetImage() = nueva;
    // Last, so that the conversion works on the picture in its new size.
    if (m_modelo->Formato != m_imagen->getFormato())
        m_imagen->setFormato(ZCImagen::EFormatoImagen(m_modelo->Formato));
}

#include "moc_ZCDlgPropertyImage.cpp"
