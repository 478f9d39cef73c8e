/*
 * Shows the SVG picture stored in an object and moves it to and from files. The two toolbar
 * actions ask for a path and hand it to Importa or Exporta, which do the work. Importa checks the
 * bytes, stores them within an edit step and loads the widget again through initFormMapObjeto, the
 * path that the constructor and Reset take too.
 */
#include "devgui/editors/windows/ZCMapSvgEditView.h"

#include "basegui/editors/PideFicheroNuevo.h"
#include "core/kinds/Svg.h"
#include "core/values/Reemplaza.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Editores.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFile>
#include <QFileDialog>
#include <QSaveFile>
#include <QSvgRenderer>
#include <QSvgWidget>
#include <QToolBar>

static const RegistraEditor editorDeSvg(moSvg, NuevoEditor<ZCMapSvgEditView>);

// Shared by all these windows. Only an import sets it, but an export starts from it too. While it
// is empty, the import dialog opens in the working directory.
QString ZCMapSvgEditView::m_szLastPath;

ZCMapSvgEditView::ZCMapSvgEditView(ZCMapObjeto* svg, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(svg, parent, flags), m_svg(new QSvgWidget(this))
{
    setCentralWidget(m_svg);
    initFormMapObjeto();
    createActionsAndToolbar();
}

void ZCMapSvgEditView::createActionsAndToolbar()
{
    // QMainWindow saves and restores toolbars by object name, so changing the name loses a stored
    // position.
    auto* barra = new QToolBar(tr("Svg"), this);
    barra->setObjectName(QStringLiteral("TbarSvgEdit"));
    m_importar = barra->addAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_abrir), tr("Importar imagen svg"),
                                  this, &ZCMapSvgEditView::onAbrirArchivo);
    barra->addAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_guardar), tr("Exportar imagen svg"), this,
                     &ZCMapSvgEditView::onExportarArchivo);
    barra->addSeparator();
    addToolBar(Qt::TopToolBarArea, barra);
}

void ZCMapSvgEditView::initFormMapObjeto()
{
    // Without an object the widget gets empty data, which clears the former picture.
    m_svg->load(m_objeto ? GetImagenSvg(m_objeto) : QByteArray());
    const QSize natural = m_svg->renderer()->defaultSize();
    // A 64x48 picture is capped at 64x48. Without a valid size the cap must be lifted, or that of
    // the former picture would stay.
    m_svg->setMaximumSize(natural.isValid() ? natural : QSize(QWIDGETSIZE_MAX, QWIDGETSIZE_MAX));
}

void ZCMapSvgEditView::Reset() { initFormMapObjeto(); }

bool ZCMapSvgEditView::Importa(const QString& ruta)
{
    QFile fichero(ruta);
    if (!fichero.open(QIODevice::ReadOnly)) {
        SendMensajeError(tr("No se puede leer %1:\n%2").arg(ruta, fichero.errorString()));
        return false;
    }
    // What is stored ends at the first zero, and so do most letters of two bytes.
    const QByteArray svg(fichero.readAll().constData());
    // Tests the bytes as they will be stored, not as they were read: in UTF-16LE "<" is 3C 00, so
    // the text is cut after its first letter and refused here.
    if (!QSvgRenderer(svg).isValid()) {
        SendMensajeError(
            tr("%1 no tiene una imagen SVG que se pueda mostrar. Guárdela como SVG en UTF-8 e inténtelo de nuevo.")
                .arg(ruta));
        return false;
    }
    if (!m_objeto)
        return false;
    {
        // The block destroys the announcement first and the step after it, both before the widget
        // is loaded again.
        const PasoEdicion paso(m_undoStack, m_objeto, m_importar->text());
        if (!paso)
            return false;
        const Anuncio anuncio = Anuncio::Modificacion(m_objeto, Svg_Imagen, this);
        SetImagenSvg(m_objeto, svg);
    }
    initFormMapObjeto();
    return true;
}

bool ZCMapSvgEditView::Exporta(const QString& ruta)
{
    const QByteArray svg = m_objeto ? GetImagenSvg(m_objeto) : QByteArray();
    QSaveFile fichero(ruta);
    // QSaveFile writes to a temporary file, so a failed open or a short write leaves an existing
    // target as it was.
    if (fichero.open(QIODevice::WriteOnly) && fichero.write(svg) == svg.size() && Reemplaza(fichero))
        return true;
    SendMensajeError(tr("No se puede guardar %1:\n%2").arg(ruta, fichero.errorString()));
    return false;
}

void ZCMapSvgEditView::onAbrirArchivo()
{
    // The dialog runs its own event loop, in which this view can be destroyed, so yo is tested
    // before any member is used.
    const QPointer<ZCMapSvgEditView> yo(this);
    const QString ruta =
        QFileDialog::getOpenFileName(this, tr("Importar imagen svg"), m_szLastPath, tr("Imágenes SVG (*.svg)"));
    if (!yo || ruta.isEmpty())
        return;
    // Remembered even if the import then fails, so that the next dialog starts at the same place.
    m_szLastPath = ruta;
    Importa(ruta);
}

void ZCMapSvgEditView::onExportarArchivo()
{
    if (!m_objeto || GetImagenSvg(m_objeto).isEmpty())
        return;
    const QPointer<ZCMapSvgEditView> yo(this);
    const QString ruta = PideFicheroNuevo(this, tr("Exportar imagen svg"), m_szLastPath, tr("Imágenes SVG (*.svg)"),
                                          QStringLiteral("svg"));
    if (yo && !ruta.isEmpty())
        Exporta(ruta);
}

#include "moc_ZCMapSvgEditView.cpp"
