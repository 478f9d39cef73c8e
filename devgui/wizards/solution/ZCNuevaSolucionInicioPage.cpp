/*
 * Asks for the name of a solution, its server and whether it is shared. The wizard's caller fills
 * the servers and may choose one beforehand; the rest of the wizard reads the answers straight
 * from the widgets. Each change that can alter the answer of `isComplete` emits
 * `completeStateChanged`. The name is put in order when editing ends and once more on the way to
 * the next page.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionInicioPage.h"

#include "core/protocol/ZCSitio.h"
#include "core/values/NombrePath.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/solution/ZCNuevaSolucionPlantillasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QCheckBox>
#include <QComboBox>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QVBoxLayout>

ZCNuevaSolucionInicioPage::ZCNuevaSolucionInicioPage(ZCNuevaSolucionWizard* wizard)
    : ZCNuevaSolucionWizardPage(wizard), m_nombre(new QLineEdit), m_local(new QCheckBox(tr("Local"))),
      m_compartido(new QCheckBox(tr("Compartido"))), m_servidor(new QComboBox)
{
    // A server that is not in the list can be typed, which is why `GetServidor` reads the text and
    // not the index.
    m_servidor->setEditable(true);
    auto* etiquetaNombre = new QLabel(tr("Nombre:"));
    etiquetaNombre->setBuddy(m_nombre);
    auto* etiquetaServidor = new QLabel(tr("Servidor:"));
    etiquetaServidor->setBuddy(m_servidor);
    auto* estilos = new QGroupBox(tr("Estilos"));
    auto* columna = new QVBoxLayout(estilos);
    columna->addWidget(m_local);
    columna->addWidget(m_compartido);
    m_local->hide(); // those of the own disk are made elsewhere
    auto* todo = new QVBoxLayout(this);
    todo->addWidget(etiquetaNombre);
    todo->addWidget(m_nombre);
    todo->addSpacing(8);
    todo->addWidget(estilos);
    todo->addSpacing(8);
    todo->addWidget(etiquetaServidor);
    todo->addWidget(m_servidor);
    todo->addSpacing(8);
    todo->addStretch();
    connect(m_nombre, &QLineEdit::textChanged, this, &ZCWizardPage::completeStateChanged);
    // Not on each letter, as correcting the text in the midst of typing would move the cursor.
    connect(m_nombre, &QLineEdit::editingFinished, this, &ZCNuevaSolucionInicioPage::ValidaNombre);
    connect(m_local, &QCheckBox::stateChanged, this, &ZCNuevaSolucionInicioPage::localCheck);
    connect(m_compartido, &QCheckBox::stateChanged, this, &ZCNuevaSolucionInicioPage::sharedCheck);
    // Both signals are needed: one tells of a choice from the list, the other of typed text, which
    // leaves the index alone.
    connect(m_servidor, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCWizardPage::completeStateChanged);
    connect(m_servidor, &QComboBox::editTextChanged, this, &ZCWizardPage::completeStateChanged);
}

void ZCNuevaSolucionInicioPage::AddServidores(const QStringList& servidores)
{
    m_servidor->addItems(servidores);
    // A combo box selects its first item when it is filled from empty; without this that server
    // would look like the user's choice.
    m_servidor->setCurrentIndex(-1);
}

void ZCNuevaSolucionInicioPage::SetServidor(const QString& servidor)
{
    int i = m_servidor->findText(servidor, Qt::MatchExactly | Qt::MatchCaseSensitive);
    // An unknown server goes to the end and is selected there: with three in the list it gets
    // index 3. An empty name adds nothing and clears the choice.
    if (i < 0 && !servidor.isEmpty()) {
        i = m_servidor->count();
        m_servidor->addItem(servidor);
    }
    m_servidor->setCurrentIndex(servidor.isEmpty() ? -1 : i);
    // A server was asked for, so the solution is not local. This also enables the field again
    // through `localCheck` if the box was ticked.
    m_local->setChecked(false);
}

QString ZCNuevaSolucionInicioPage::GetNombre() const { return m_nombre->text(); }
bool ZCNuevaSolucionInicioPage::EsLocal() const { return m_local->isChecked(); }
bool ZCNuevaSolucionInicioPage::EsShared() const { return m_compartido->isChecked(); }
QString ZCNuevaSolucionInicioPage::GetServidor() const { return m_servidor->currentText(); }

ZCWizardPage* ZCNuevaSolucionInicioPage::nextPage()
{
    ValidaNombre(); // Enter presses Next before the field has lost the keyboard
    return m_wizard->m_plantillas;
}

bool ZCNuevaSolucionInicioPage::isComplete()
{
    // A name is needed in any case, a server only if the solution is not local.
    return !GetNombre().isEmpty() && (EsLocal() || !GetServidor().isEmpty());
}

void ZCNuevaSolucionInicioPage::localCheck(int estado)
{
    const bool local = estado == Qt::Checked;
    // The text of the server stays while the field is disabled, so `GetServidor` may still return
    // one for a local solution.
    m_servidor->setEnabled(!local);
    QString ruta;
    ZCSitio::GetMimeSourceIcos(local ? ZCSitio::esLocal : 0, ruta);
    setWindowIcon(GetGestorRecursos()->GetIconoDeRuta(ruta));
    emit completeStateChanged();
}

void ZCNuevaSolucionInicioPage::ValidaNombre()
{
    QString nombre = m_nombre->text();
    ValidaNombrePath(nombre, QLatin1Char('_'));
    // Written back only if it changed, since `setText` puts the cursor at the end and drops the
    // undo history.
    if (nombre != m_nombre->text())
        m_nombre->setText(nombre);
}

#include "moc_ZCNuevaSolucionInicioPage.cpp"
