/*
 * Shows a solution's name, version, local and shared state, server and build data in one form, and
 * serves both for entering a new solution and for editing an existing one. The two uses are told
 * apart by m_sitio: it stays null for a new solution, whose values the caller reads through the
 * getters after acceptance, and SetSolucion sets it for an existing one, into which GetSolucion
 * writes on accept(). The local check box drives the server box and the window icon through
 * localCheck, so steps that alter the check box must come before those that fix the server box.
 */
#include "devgui/explorer/solutions/ZCSitioDialog.h"

#include "core/protocol/ZCSitio.h"
#include "core/values/NombrePath.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCheckBox>
#include <QComboBox>
#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

static QIcon IconoDeSitio(uchar estilo)
{
    QString ruta;
    ZCSitio::GetMimeSourceIcos(estilo, ruta);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

// The widgets are created without a parent; the dialog becomes their parent, and so deletes them,
// once the grid that holds them is added to the layout installed on it.
ZCSitioDialog::ZCSitioDialog(QWidget* parent)
    : QDialog(parent), m_iconoLocal(IconoDeSitio(ZCSitio::esLocal)), m_iconoRemoto(IconoDeSitio(0)),
      m_nombre(new QLineEdit), m_version(new QLineEdit), m_local(new QCheckBox(tr("Local"))),
      m_compartida(new QCheckBox(tr("Compartida"))), m_servidor(new QComboBox),
      m_etiquetaImportada(new QLabel(tr("Importada de:"))), m_importada(new QLineEdit), m_historia(new QLineEdit),
      m_modificada(new QLineEdit)
{
    setWindowTitle(tr("Propiedades de la solución"));
    m_servidor->setEditable(true);
    for (QLineEdit* campo : {m_importada, m_historia, m_modificada}) {
        campo->setReadOnly(true);
        campo->setEnabled(false);
    }
    m_historia->setAlignment(Qt::AlignCenter);
    m_modificada->setAlignment(Qt::AlignCenter);
    auto* rejilla = new QGridLayout;
    rejilla->setColumnMinimumWidth(1, 256);
    // The row counter lives inside the lambda, so the order of the calls is the order on screen. A
    // null label leaves column 0 empty, as for the check boxes, which carry their own text.
    auto pon = [&, row = 0](QLabel* etiqueta, QWidget* campo) mutable {
        if (etiqueta)
            rejilla->addWidget(etiqueta, row, 0);
        rejilla->addWidget(campo, row++, 1);
    };
    pon(new QLabel(tr("Nombre:")), m_nombre);
    pon(new QLabel(tr("Versión:")), m_version);
    pon(nullptr, m_local);
    pon(nullptr, m_compartida);
    pon(new QLabel(tr("Servidor:")), m_servidor);
    pon(m_etiquetaImportada, m_importada);
    pon(new QLabel(tr("Nº historia:")), m_historia);
    pon(new QLabel(tr("Modificada:")), m_modificada);
    // Hidden explicitly, so showing the dialog does not bring them up; SetSolucion shows them for
    // an imported solution.
    m_etiquetaImportada->hide();
    m_importada->hide();

    auto* aceptar = new QPushButton(tr("Aceptar"));
    auto* cancelar = new QPushButton(tr("Cancelar"));
    aceptar->setDefault(true);
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(aceptar);
    botones->addWidget(cancelar);
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(rejilla);
    layout->addSpacing(8);
    layout->addLayout(botones);
    connect(aceptar, &QPushButton::clicked, this, &ZCSitioDialog::accept);
    connect(cancelar, &QPushButton::clicked, this, &ZCSitioDialog::reject);
    connect(m_nombre, &QLineEdit::editingFinished, this, &ZCSitioDialog::ValidaNombre);
    connect(m_local, &QCheckBox::stateChanged, this, &ZCSitioDialog::localCheck);
    connect(m_compartida, &QCheckBox::stateChanged, this, &ZCSitioDialog::sharedCheck);
    // Must follow the connections: the box starts unchecked, so this change runs localCheck, which
    // disables the server box and sets the first window icon.
    m_local->setChecked(true);
}

// The pointer must not be null, and it is kept without ownership: the solution has to live until
// the dialog has ended, because accept() writes into it. Name, local state and server are locked
// here, which leaves version and shared state to edit, the two values that GetSolucion writes
// back.
void ZCSitioDialog::SetSolucion(ZCSitio* sitio)
{
    m_sitio = sitio;
    m_nombre->setText(sitio->nombre);
    m_nombre->setEnabled(false);
    m_version->setText(sitio->version);
    m_local->setChecked(sitio->EsLocal());
    m_local->setEnabled(false);
    m_compartida->setChecked(sitio->estilo & ZCSitio::esCompartido);
    // Has to come after m_local is set. Unchecking it for a remote solution runs localCheck, which
    // enables the server box, and SetServidor disables it again.
    SetServidor(sitio->servidor);
    if (sitio->estilo & ZCSitio::esImportado) {
        m_importada->setText(sitio->importadoDe);
        m_importada->show();
        m_etiquetaImportada->show();
    }
    SetBuildNumber(sitio->build);
    SetBuildDateTime(sitio->fechaBuild);
}

void ZCSitioDialog::SetServidor(const QString& servidor)
{
    int i = m_servidor->findText(servidor, Qt::MatchExactly | Qt::MatchCaseSensitive);
    if (i < 0 && !servidor.isEmpty()) {
        // The count before adding is the index the new entry gets: with three servers listed, the
        // new one is number 3.
        i = m_servidor->count();
        m_servidor->addItem(servidor);
    }
    m_servidor->setCurrentIndex(servidor.isEmpty() ? -1 : i);
    m_servidor->setEnabled(false);
}

void ZCSitioDialog::AddServidores(const QStringList& servidores)
{
    m_servidor->addItems(servidores);
    // Adding to an empty combo box selects its first entry, which accept() would take for a chosen
    // server. The reset also drops an earlier selection, so this belongs before SetServidor or
    // SetSolucion.
    m_servidor->setCurrentIndex(-1);
}

void ZCSitioDialog::SetBuildNumber(unsigned int build) { m_historia->setText(QString::number(build)); }
void ZCSitioDialog::SetBuildDateTime(const QDateTime& fecha) { m_modificada->setText(fecha.toString()); }

QString ZCSitioDialog::GetNombre() const { return m_nombre->text(); }
QString ZCSitioDialog::GetVersion() const { return m_version->text(); }
bool ZCSitioDialog::EsLocal() const { return m_local->isChecked(); }
bool ZCSitioDialog::EsCompartida() const { return m_compartida->isChecked(); }
// The box is editable, so this may be typed text that is not in the list. It is also returned
// while the box is disabled for a local solution.
QString ZCSitioDialog::GetServidor() const { return m_servidor->currentText(); }

bool ZCSitioDialog::GetSolucion()
{
    if (!m_sitio)
        return false;
    // Compared before the writes below, which would make both sides equal. The cast matters
    // because the masked value is the bit itself: a bit of value 4 would never equal true.
    const bool igual = m_sitio->version == m_version->text() &&
                       bool(m_sitio->estilo & ZCSitio::esCompartido) == m_compartida->isChecked();
    m_sitio->version = m_version->text();
    // Replaces the shared bit alone and keeps the other style bits.
    m_sitio->estilo =
        (m_sitio->estilo & ~ZCSitio::esCompartido) | (m_compartida->isChecked() ? ZCSitio::esCompartido : 0);
    return !igual;
}

void ZCSitioDialog::accept()
{
    if (m_sitio) {
        GetSolucion() ? QDialog::accept() : QDialog::reject();
        return;
    }
    // Cleans the name again, in case its field has not yet signalled the end of editing. The
    // checks below then see the final text; if one fails the dialog stays open, and a missing name
    // is reported before a missing server.
    ValidaNombre();
    if (!GetNombre().isEmpty() && (EsLocal() || !GetServidor().isEmpty()))
        QDialog::accept();
    else
        GetGestorMensajes()->Send(ZCGestorMensajes::SalidaCaja,
                                  GetNombre().isEmpty() ? tr("Falta el nombre de la solución.")
                                                        : tr("Falta el servidor de la solución."),
                                  ZCGestorMensajes::Aviso);
}

void ZCSitioDialog::ValidaNombre()
{
    QString nombre = m_nombre->text();
    ValidaNombrePath(nombre, QLatin1Char('_'));
    // Setting the text moves the cursor to the end and clears the undo history, so a name that is
    // already valid is left alone.
    if (nombre != m_nombre->text())
        m_nombre->setText(nombre);
}

void ZCSitioDialog::localCheck(int estado)
{
    const bool local = estado == Qt::Checked;
    m_servidor->setEnabled(!local);
    setWindowIcon(local ? m_iconoLocal : m_iconoRemoto);
}

#include "moc_ZCSitioDialog.cpp"
