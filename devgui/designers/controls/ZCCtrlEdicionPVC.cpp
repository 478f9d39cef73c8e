/*
 * Previews the object that a data view control shows. Init looks that object up, and CreaInterior
 * chooses what stands for it: a grid with its editing model, a form in preview mode, a row of
 * icons and names for other types, or the generic button when there is nothing to preview. The
 * frame holds one such interior at a time and takes its size policy and size hint from it.
 */
#include "devgui/designers/controls/ZCCtrlEdicionPVC.h"

#include "core/kinds/Control.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/controls/ZCCtrlEdicionGenerico.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"

#include <QLabel>
#include <QVBoxLayout>

ZCCtrlEdicionPVC::ZCCtrlEdicionPVC(QWidget* padre) : QFrame(padre), m_caja(new QVBoxLayout(this))
{
    m_caja->setContentsMargins(0, 0, 0, 0);
}

void ZCCtrlEdicionPVC::Init(const ZCMapObjeto* control)
{
    // The old interior goes first, which also takes it out of the box. The QPointer then reads
    // null, so after Init with a null control sizeHint falls back to that of QFrame.
    delete m_interior;
    m_control = control;
    m_vista = control ? GetMapObjetoPVCFinalControl(control) : nullptr;
    if (!control)
        return;
    m_interior = CreaInterior();
    setSizePolicy(m_interior->sizePolicy());
    m_caja->addWidget(m_interior);
    m_interior->show();
}

QSize ZCCtrlEdicionPVC::sizeHint() const { return m_interior ? m_interior->sizeHint() : QFrame::sizeHint(); }

QWidget* ZCCtrlEdicionPVC::CreaInterior()
{
    ZCMapObjeto* vista = m_vista;
    // A control whose view is its own parent would place that container inside itself, so it gets
    // the button, as does a control without a view.
    if (!vista || vista == m_control->GetObjetoPadre())
        return new ZCCtrlEdicionGenerico(m_control, this);
    if (vista->GetTipo() == moRejilla)
        return CreaRejilla(vista);
    if (vista->GetTipo() != moFormulario)
        return CreaRotulo(vista);
    auto* formulario = new ZCFormulario(this, ZCContenedorControles::modoPrevio);
    formulario->SetPagina(vista);
    return formulario;
}

QWidget* ZCCtrlEdicionPVC::CreaRejilla(ZCMapObjeto* rejilla)
{
    auto* vista = new ZCMapRejillaTableView(this);
    // The model is a child of the table and dies with it when Init replaces the interior.
    auto* modelo = new ZCMapRejillaEdicionModel(vista);
    modelo->SetMapRejilla(rejilla);
    vista->setModel(modelo);
    vista->Init(rejilla);
    vista->RedimensionaColumnas(true);
    return vista;
}

QWidget* ZCCtrlEdicionPVC::CreaRotulo(const ZCMapObjeto* vista)
{
    auto* rotulo = new QWidget(this);
    auto* fila = new QHBoxLayout(rotulo);
    fila->setContentsMargins(0, 0, 0, 0);
    fila->setAlignment(Qt::AlignCenter);
    // Adds one label to the row: the picture if an icon is given, else the text. The calls below
    // build, from left to right, icon, control, bracket, icon, view and bracket.
    const auto pon = [&](const QString& icono, const QString& texto) {
        auto* etiqueta = new QLabel(rotulo);
        if (icono.isEmpty())
            etiqueta->setText(texto);
        else
            etiqueta->setPixmap(QPixmap(icono));
        fila->addWidget(etiqueta);
    };
    QString iconoControl, iconoVista;
    GetMimeSourceIcosTipoControl(GetTipoControl(m_control), iconoControl);
    vista->GetMapInfoMimeSourceIcos(iconoVista, 0);
    pon(iconoControl, QString());
    pon(QString(), m_control->GetIdentificador().GetTexto());
    pon(QString(), QStringLiteral("("));
    pon(iconoVista, QString());
    pon(QString(), vista->GetIdentificador().GetTexto());
    pon(QString(), QStringLiteral(")"));
    return rotulo;
}

#include "moc_ZCCtrlEdicionPVC.cpp"
