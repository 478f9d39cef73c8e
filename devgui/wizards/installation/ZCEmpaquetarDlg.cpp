/*
 * Collects the name, version, images and target file for a package, makes it, and then lists its
 * contents in the same window. The two pages of m_pila are these two states, and m_paquete tells
 * them apart: null while the form is open, set once the file has been written. accept() packs in
 * the first state and closes in the second. A failed attempt leaves the form as it was, ready for
 * another.
 */
#include "devgui/wizards/installation/ZCEmpaquetarDlg.h"

#include "basegui/editors/ZFilePathEditBrowser.h"
#include "basegui/models/ZCFechaDelegate.h"
#include "core/connectors/ZCMultiFileRun.h"
#include "core/model/ZCImagen.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/NombrePath.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/explorer/solutions/ZCMultiFileDirModel.h"
#include "devgui/wizards/ErroresALaVista.h"

#include <QDir>
#include <QFormLayout>
#include <QHeaderView>
#include <QImageReader>
#include <QLabel>
#include <QPushButton>
#include <QStackedWidget>
#include <QStandardPaths>
#include <QTreeView>
#include <QVBoxLayout>

ZCEmpaquetarDlg::ZCEmpaquetarDlg(const ZCSitio* sitio, QWidget* parent)
    : ZCDialog(tr("Empaquetar %1").arg(sitio->nombre), parent), m_sitio(sitio), m_pila(new QStackedWidget),
      m_nombre(new QLineEdit(sitio->nombre)), m_version(new QLineEdit(sitio->version)),
      m_logo(new ZFilePathEditBrowser), m_banner(new ZFilePathEditBrowser),
      m_fichero(new ZFilePathEditBrowser(nullptr, true)), m_contenido(new QTreeView), m_falta(new QLabel)
{
    EnableGradientHeader(windowTitle(), QString());
    QString fichero = sitio->nombre;
    // Works on a copy, so the name field keeps the solution's own name while the proposed file
    // name is adapted.
    ValidaNombrePath(fichero, QLatin1Char('_'));
    const QDir documentos(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation));
    // Without a documents folder the proposal goes to the home folder. A solution called Ventas
    // gives Ventas.zpi there.
    m_fichero->setText((documentos.exists() ? documentos : QDir::home()).filePath(fichero + QLatin1String(".zpi")));
    m_fichero->SetFiltros(tr("Paquetes de instalación (*.zpi)"));
    for (ZFilePathEditBrowser* imagen : {m_logo, m_banner})
        imagen->SetFiltros(GetFilterStringForImageFiles());

    auto* datos = new QWidget;
    auto* formulario = new QFormLayout(datos);
    formulario->setContentsMargins(0, 0, 0, 0);
    formulario->addRow(tr("&Nombre:"), m_nombre);
    formulario->addRow(tr("&Versión:"), m_version);
    formulario->addRow(tr("&Logotipo:"), m_logo);
    formulario->addRow(tr("&Imagen lateral:"), m_banner);
    formulario->addRow(tr("&Fichero:"), m_fichero);
    m_falta->setWordWrap(true);
    m_falta->setTextFormat(Qt::PlainText);
    m_fichero->setMinimumWidth(fontMetrics().averageCharWidth() * 60);

    auto* hecho = new QWidget;
    auto* columna = new QVBoxLayout(hecho);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->addWidget(new QLabel(tr("El paquete está hecho. Contiene:")));
    columna->addWidget(m_contenido);
    columna->addWidget(m_falta);

    // The order matters: MuestraContenido() switches to the second page by its index, 1.
    m_pila->addWidget(datos);
    m_pila->addWidget(hecho);
    AseguraMainLayout()->addWidget(m_pila);
    AddBotonesAceptarCancelar();
    m_pBotonAceptar->setText(tr("&Empaquetar"));
    // ActualizaBoton() uses the accept button, so these connections and the first call come after
    // the buttons are added.
    connect(m_nombre, &QLineEdit::textChanged, this, &ZCEmpaquetarDlg::ActualizaBoton);
    connect(m_fichero, &ZLineEditBrowser::textChanged, this, &ZCEmpaquetarDlg::ActualizaBoton);
    ActualizaBoton();
}

/// What its projects inherit from other solutions.
static QStringList GetHeredadosDeFuera(const ZCSitio* sitio)
{
    // Collects every inherited box by identifier, which also removes duplicates, and then strikes
    // out the solution's own. If A inherits from B and X, and B belongs to the solution, only the
    // name of X remains.
    QList<ZCMapCaja*> cajas;
    GetEstibador()->LoadDirSitio(const_cast<ZCSitio*>(sitio), cajas);
    QMap<QString, QString> faltan;
    for (const ZCMapCaja* caja : qAsConst(cajas))
        for (int i = 0; i < caja->GetIDCajasHeredadas().size(); ++i)
            faltan.insert(caja->GetIDCajasHeredadas().at(i), caja->GetNombresCajasHeredadas().value(i));
    // A second pass, because a box may inherit from one that comes later in the list.
    for (const ZCMapCaja* caja : qAsConst(cajas))
        faltan.remove(caja->GetIdentificador());
    // The loaded boxes belong to this function; the names have been copied into the map by now.
    qDeleteAll(cajas);
    return faltan.values();
}

// m_paquete is destroyed before the child widgets are, so the view has to let go of the model that
// shows its tree first.
ZCEmpaquetarDlg::~ZCEmpaquetarDlg() { m_contenido->setModel(nullptr); }

void ZCEmpaquetarDlg::ActualizaBoton()
{
    // Blanks alone do not count as a name or a file. The version and the images may stay empty.
    m_pBotonAceptar->setEnabled(!m_nombre->text().trimmed().isEmpty() && !m_fichero->text().trimmed().isEmpty());
}

bool ZCEmpaquetarDlg::Empaqueta()
{
    ZCInstalacionInfo info;
    info.m_nombre = m_nombre->text().trimmed();
    info.m_version = m_version->text().trimmed();
    info.m_logo = m_logo->text().trimmed();
    info.m_banner = m_banner->text().trimmed();
    // Checked before anything is packed. An empty path means no image and passes.
    for (const QString& imagen : {info.m_logo, info.m_banner})
        if (!imagen.isEmpty() && !QImageReader(imagen).canRead()) {
            SendMensajeError(tr("%1 no es una imagen que se pueda leer.").arg(imagen));
            return false;
        }
    ZCProgressModalDialog progreso(tr("Empaquetando %1").arg(m_sitio->nombre), tr("Cancelar"), 100, this);
    progreso.presentar();
    return GetEstibador()->CrearInstalacion(info, m_sitio, {}, {}, m_fichero->text().trimmed(), &progreso);
}

void ZCEmpaquetarDlg::MuestraContenido()
{
    // Reads the finished file back from disk, so the list shows what it really holds. From here on
    // accept() and reject() treat the package as made.
    m_paquete = std::make_unique<ZCMultiFileRun>(m_fichero->text().trimmed());
    m_paquete->LoadDir();
    auto* modelo = new ZCMultiFileDirModel(this);
    modelo->setRootItem(m_paquete->GetRaiz());
    m_contenido->setModel(modelo);
    m_contenido->setItemDelegateForColumn(3, new ZCFechaDelegate(m_contenido));
    m_contenido->expandAll();
    const QStringList faltan = GetHeredadosDeFuera(m_sitio);
    m_falta->setVisible(!faltan.isEmpty());
    // Both values go into a single arg() call, so a percent sign in the name of a solution is not
    // taken for a placeholder.
    m_falta->setText(tr("No contiene lo que hereda de otras soluciones: %1. Instálelas antes en el mismo servidor; sin "
                        "ellas nadie podrá abrir %2.")
                         .arg(faltan.join(QStringLiteral(", ")), m_sitio->nombre));
    m_contenido->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    m_pila->setCurrentIndex(1);
    // There is nothing left to accept, so the cancel button becomes the one that closes, and Enter
    // reaches it.
    m_pBotonAceptar->hide();
    m_botonCancelar->setText(tr("&Cerrar"));
    m_botonCancelar->setDefault(true);
    m_botonCancelar->setFocus();
}

void ZCEmpaquetarDlg::accept()
{
    if (m_paquete)
        ZCDialog::accept();
    else if (m_pBotonAceptar->isEnabled() && ConErroresALaVista(this, [this] { return Empaqueta(); }))
        MuestraContenido();
}

// Calls done() itself, so the caller learns that a package exists even when the window is closed
// by Cancel or Escape.
void ZCEmpaquetarDlg::reject() { done(m_paquete ? Accepted : Rejected); }

#include "moc_ZCEmpaquetarDlg.cpp"
