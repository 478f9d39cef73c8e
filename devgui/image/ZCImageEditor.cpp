#include "devgui/image/ZCImageEditor.h"

#include "basegui/app/ZCAction.h"
#include "basegui/display/ZImageWidget.h"
#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCImagen.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QClipboard>
#include <QFileDialog>
#include <QFileInfo>
#include <QGuiApplication>
#include <QImageReader>
#include <QImageWriter>
#include <QMessageBox>
#include <QMimeData>
#include <QSaveFile>
#include <QToolBar>
#include <QTransform>

QString ZCImageEditor::m_szLastPath;

ZCImageEditor::ZCImageEditor(QWidget* padre) : QMainWindow(padre), m_vista(new ZImageWidget(this))
{
    // Inside a dialog it is a part of it.
    setWindowFlags(Qt::Widget);
    m_vista->SetAspecto(adProporcionarSinAmpliar);
    m_vista->setMinimumSize(320, 240);
    m_vista->setContextMenuPolicy(Qt::ActionsContextMenu);
    setCentralWidget(m_vista);
    CreaAcciones();
    connect(QGuiApplication::clipboard(), &QClipboard::dataChanged, this, &ZCImageEditor::ActualizaAcciones);
    ActualizaAcciones();
}

void ZCImageEditor::CreaAcciones()
{
    using R = ZCGestorRecursos;
    auto* barra = addToolBar(tr("Dibujo"));
    barra->setObjectName(QStringLiteral("TbarDibujo"));
    barra->setMovable(false);
    const auto accion = [&](const QString& texto, R::EIdIcono icono, const QKeySequence& tecla, auto hace) {
        auto* nueva = new ZCAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        if (!tecla.isEmpty())
            nueva->SetShortcut(tecla, Qt::WindowShortcut, true);
        connect(nueva, &QAction::triggered, this, hace);
        barra->addAction(nueva);
        m_vista->addAction(nueva);
        return nueva;
    };
    accion(tr("Importar imagen"), R::tg_abrir, tr("Ctrl+Shift+I"), [this] { onImportarImage(); });
    m_deImagen << accion(tr("Exportar imagen"), R::ti_exportarimagen, tr("Ctrl+Shift+E"),
                         [this] { onExportarImage(); });
    barra->addSeparator();
    m_deImagen << accion(tr("Espejo horizontal"), R::ti_mirrorh, {},
                         [this] { Cambia(m_imagenActual->GetImage().mirrored(true, false)); })
               << accion(tr("Espejo vertical"), R::ti_mirrorv, {},
                         [this] { Cambia(m_imagenActual->GetImage().mirrored(false, true)); })
               << accion(tr("Girar 90 izquierda"), R::ti_girarleft, {}, [this] { Gira(-90); })
               << accion(tr("Girar 90 &derecha"), R::ti_girarright, {}, [this] { Gira(90); });
    barra->addSeparator();
    m_deImagen << accion(tr("Cor&tar"), R::tg_cortar, QKeySequence::Cut, [this] { OnCortar(); })
               << accion(tr("&Copiar"), R::tg_copiar, QKeySequence::Copy, [this] { OnCopiar(); });
    m_pegar = accion(tr("&Pegar"), R::tg_pegar, QKeySequence::Paste, [this] { OnPegar(); });
}

void ZCImageEditor::ActualizaAcciones()
{
    for (QAction* accion : qAsConst(m_deImagen))
        accion->setEnabled(m_imagenActual && !m_imagenActual->isNull());
    const QMimeData* datos = QGuiApplication::clipboard()->mimeData();
    m_pegar->setEnabled(m_imagenActual && datos && datos->hasImage());
}

void ZCImageEditor::SetImagenExterna(ZCImagen* imagen)
{
    m_imagenActual = imagen;
    m_modificada = false;
    m_vista->SetImagen(&imagen->GetImage());
    ActualizaAcciones();
}

void ZCImageEditor::Cambia(const QImage& imagen)
{
    m_imagenActual->SetImage(imagen);
    m_modificada = true;
    m_vista->SetImagen(&m_imagenActual->GetImage());
    ActualizaAcciones();
}

void ZCImageEditor::Gira(int grados) { Cambia(m_imagenActual->GetImage().transformed(QTransform().rotate(grados))); }

QImage ZCImageEditor::LeeFichero(const QString& ruta)
{
    QImageReader lector(ruta);
    // What a file is called says nothing of what it holds.
    lector.setDecideFormatFromContent(true);
    lector.setAutoTransform(true);
    const QImage imagen = lector.read();
    if (imagen.isNull())
        GetGestorMensajes()->Send(tr("No se ha podido importar la imagen"), ZCGestorMensajes::Aviso, 0);
    return imagen;
}

void ZCImageEditor::onImportarImage()
{
    const QString ruta =
        QFileDialog::getOpenFileName(this, tr("Importar imagen"), m_szLastPath, GetFilterStringForImageFiles());
    if (ruta.isEmpty())
        return;
    m_szLastPath = ruta;
    const QImage imagen = LeeFichero(ruta);
    if (!imagen.isNull())
        Cambia(imagen);
}

static bool EscribeImagen(const QImage& imagen, const QString& ruta)
{
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly))
        return false;
    QImageWriter escritor(&fichero, QFileInfo(ruta).suffix().toLatin1());
    return escritor.write(imagen) && fichero.commit();
}

void ZCImageEditor::onExportarImage()
{
    QStringList patrones;
    for (const QByteArray& formato : QImageWriter::supportedImageFormats())
        patrones << tr("*.%1").arg(QString::fromLatin1(formato));
    const QString filtro = tr("Imágenes") + QStringLiteral(" (%1)").arg(patrones.join(QLatin1Char(' ')));
    QString ruta = QFileDialog::getSaveFileName(this, tr("Exportar imagen"), QStringLiteral("."), filtro);
    if (ruta.isEmpty())
        return;
    if (QFileInfo(ruta).suffix().isEmpty())
        ruta += QLatin1String(".png");
    if (!EscribeImagen(m_imagenActual->GetImage(), ruta))
        QMessageBox::warning(this, tr("Atención"), tr("No se ha podido exportar la imagen"));
}

void ZCImageEditor::OnCopiar() { QGuiApplication::clipboard()->setImage(m_imagenActual->GetImage()); }

void ZCImageEditor::OnCortar()
{
    OnCopiar();
    Cambia(QImage());
}

void ZCImageEditor::OnPegar()
{
    const QImage imagen = QGuiApplication::clipboard()->image();
    if (!imagen.isNull())
        Cambia(imagen);
}

#include "moc_ZCImageEditor.cpp"
