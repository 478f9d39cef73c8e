#include "devgui/image/ZImageEdit.h"

#include "basegui/display/ZImageWidget.h"
#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCImagen.h"
#include "devgui/image/ZCImageEditorDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QActionGroup>
#include <QClipboard>
#include <QCoreApplication>
#include <QGuiApplication>
#include <QKeyEvent>
#include <QMimeData>
#include <QPointer>

ZImageEdit::ZImageEdit(QWidget* padre, bool marco, Qt::Alignment alineacionBoton)
    : ZAbstractBrowser(padre), m_pImageWidget(new ZImageWidget(this))
{
    m_pImageWidget->setFrameStyle(marco ? int(QFrame::StyledPanel) | int(QFrame::Sunken) : int(QFrame::NoFrame));
    m_pImageWidget->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    m_pImageWidget->setFocusPolicy(Qt::WheelFocus);
    m_pImageWidget->setContextMenuPolicy(Qt::ActionsContextMenu);
    SetWidget(m_pImageWidget, true);
    SetAlignBoton(alineacionBoton);
    SetIcono(GetGestorRecursos()->GetIcono(moDibujo));
    CreaAcciones();
    Repinta();
    ActualizaSeleccionAspecto();
}

void ZImageEdit::CreaAcciones()
{
    const auto separador = [this] {
        auto* accion = new QAction(this);
        accion->setSeparator(true);
        m_pImageWidget->addAction(accion);
    };
    m_escalas = new QActionGroup(this);
    connect(m_escalas, &QActionGroup::triggered, this, &ZImageEdit::onEscalarImagen);
    const auto escala = [this](const QString& texto, EMIAspectoDibujoGeneric aspecto) {
        QAction* accion = m_escalas->addAction(texto);
        accion->setCheckable(true);
        accion->setData(int(aspecto));
        m_pImageWidget->addAction(accion);
    };
    escala(tr("Estirar / Encoger"), adEstirarEncoger);
    escala(tr("Proporcionar sin ampliar"), adProporcionarSinAmpliar);
    escala(tr("Proporcionar"), adProporcionar);
    escala(tr("Mosaico"), adMosaico);
    escala(tr("Tamaño original centrado"), adOriginalCentrado);

    separador();
    const auto orden = [this](const QString& texto, void (ZImageEdit::*hace)()) {
        auto* accion = new QAction(texto, this);
        connect(accion, &QAction::triggered, this, hace);
        m_pImageWidget->addAction(accion);
        return accion;
    };
    const auto edicion = [&](const QString& texto, ZCGestorRecursos::EIdIcono icono, QKeySequence::StandardKey tecla,
                             void (ZImageEdit::*hace)()) {
        QAction* accion = orden(texto, hace);
        accion->setIcon(GetGestorRecursos()->GetIcono(icono));
        accion->setShortcut(tecla);
        accion->setShortcutContext(Qt::WidgetShortcut);
        return accion;
    };
    m_cortar = edicion(tr("Cortar"), ZCGestorRecursos::tg_cortar, QKeySequence::Cut, &ZImageEdit::onCortarImagen);
    m_copiar = edicion(tr("Copiar"), ZCGestorRecursos::tg_copiar, QKeySequence::Copy, &ZImageEdit::onCopiarImagen);
    m_pegar = edicion(tr("Pegar"), ZCGestorRecursos::tg_pegar, QKeySequence::Paste, &ZImageEdit::onPegarImagen);
    separador();
    m_editar = orden(tr("Editar imagen"), &ZImageEdit::onEditarImagen);
    CreaAccionesCamara();
}

ZImageEdit::~ZImageEdit() { DeleteCamera(); }

void ZImageEdit::ActualizaSeleccionAspecto()
{
    const int aspecto = m_nAspecto == adOriginal ? int(adOriginalCentrado) : m_nAspecto;
    for (QAction* accion : m_escalas->actions())
        if (accion->data().toInt() == aspecto)
            accion->setChecked(true);
}

bool ZImageEdit::hasImageFocus() const { return m_pImageWidget->hasFocus(); }

void ZImageEdit::setReadOnly(bool soloLectura)
{
    ZAbstractBrowser::setReadOnly(soloLectura);
    if (soloLectura)
        onStopCamera();
    for (QAction* accion : {m_editar, m_cortar, m_pegar})
        accion->setEnabled(!soloLectura);
}

void ZImageEdit::Repinta()
{
    m_pImageWidget->SetImagen(&m_imagen);
    m_pImageWidget->SetAspecto(m_nAspecto);
}

void ZImageEdit::SetImagen(const QImage& imagen, bool entera)
{
    m_imagen = imagen;
    m_entera = entera;
    m_copiar->setEnabled(entera);
    Repinta();
}

void ZImageEdit::Cambia(const QImage& imagen)
{
    m_bModificada = true;
    SetImagen(imagen);
    emit imageChanged();
}

void ZImageEdit::setViewMode(int nMode)
{
    m_nAspecto = nMode;
    Repinta();
    ActualizaSeleccionAspecto();
}

void ZImageEdit::onEscalarImagen(QAction* pAction)
{
    m_nAspecto = pAction->data().toInt();
    Repinta();
}

QObject* ZImageEdit::image() { return m_entera ? new ZCImagen(m_imagen, this) : nullptr; }

void ZImageEdit::setImage(ZCImagen* pImage)
{
    if (EsEditable() && (pImage || !m_imagen.isNull()))
        Cambia(pImage ? pImage->GetImage() : QImage());
}

void ZImageEdit::onEditarImagen()
{
    if (!EsEditable())
        return;
    const QPointer<ZImageEdit> yo(this);
    const QPointer<ZCImageEditorDlg> dialogo(new ZCImageEditorDlg(this));
    dialogo->SetImage(m_entera ? m_imagen : QImage());
    if (!m_entera)
        dialogo->setWindowTitle(tr("Otra imagen: la que hay es demasiado grande para editarla"));
    const bool aceptada = dialogo->exec() == QDialog::Accepted;
    if (!yo)
        return;
    const bool cambiada = dialogo && aceptada && dialogo->IsImagenModified();
    const QImage imagen = cambiada ? dialogo->GetImage() : QImage();
    delete dialogo;
    setFocus(Qt::OtherFocusReason);
    if (cambiada)
        Cambia(imagen);
}

void ZImageEdit::onCortarImagen()
{
    if (!m_entera)
        return;
    onCopiarImagen();
    if (EsEditable())
        Cambia(QImage());
}

void ZImageEdit::onCopiarImagen()
{
    if (m_entera)
        QGuiApplication::clipboard()->setImage(m_imagen);
}

void ZImageEdit::onPegarImagen()
{
    const QImage imagen = QGuiApplication::clipboard()->image();
    if (EsEditable() && !imagen.isNull())
        Cambia(imagen);
}

bool ZImageEdit::canPaste()
{
    const QMimeData* datos = QGuiApplication::clipboard()->mimeData();
    return EsEditable() && datos && datos->hasImage();
}

bool ZImageEdit::eventFilter(QObject* objeto, QEvent* evento)
{
    if (objeto == m_pImageWidget) {
        if (evento->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(evento)->key() == Qt::Key_F4) {
            onPressBrowser();
            return true;
        }
        if (evento->type() == QEvent::MouseButtonDblClick &&
            static_cast<QMouseEvent*>(evento)->buttons() == Qt::LeftButton) {
            onPressBrowser();
            return true;
        }
    }
    return ZAbstractBrowser::eventFilter(objeto, evento);
}

#include "moc_ZImageEdit.cpp"
