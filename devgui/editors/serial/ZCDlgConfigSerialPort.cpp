/*
 * Copies the settings of a serial device into controls and back. Init builds the controls with
 * their defaults, and DispositivoToControles then puts the device's own settings over them, if it
 * has any. ControlesToDispositivo goes the other way, both on accepting and before a test, since
 * the test dialog asks the manager for the device by the same ID. The platform number decides
 * which ports and baud rates are offered and whether accepting also saves the settings.
 */
#include "devgui/editors/serial/ZCDlgConfigSerialPort.h"

#include "basegui/editors/TodasLasTeclas.h"
#include "core/connectors/ZCRunDispositivoSerie.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/serial/ZCDlgTestSerialPort.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QDir>
#include <QDoubleSpinBox>
#include <QGridLayout>
#include <QLabel>
#include <QPointer>
#include <QPushButton>

#include <limits>

using GestorSerie = ZCGestorDispositivosSerie;

ZCDlgConfigSerialPort::ZCDlgConfigSerialPort(const ZCMapObjeto* objeto, QWidget* parent)
    : ZCDlgConfigSerialPort(0, objeto, parent)
{
}

ZCDlgConfigSerialPort::ZCDlgConfigSerialPort(int plataforma, const ZCMapObjeto* objeto, QWidget* parent)
    : QDialog(parent), m_plataforma(plataforma), m_objeto(objeto)
{
    Init();
}

static void PonAjuste(QGridLayout* rejilla, const QString& titulo, QWidget* control)
{
    auto* rotulo = new QLabel(titulo);
    rotulo->setBuddy(control);
    // Read once, before the label is added: that makes the grid grow, and the control would land
    // one row lower.
    const int fila = rejilla->rowCount();
    rejilla->addWidget(rotulo, fila, 0);
    rejilla->addWidget(control, fila, 1);
}

QComboBox* ZCDlgConfigSerialPort::PonLista(QGridLayout* rejilla, const QString& titulo, const QList<int>& indices,
                                           int posicion, QString (*descripcion)(int))
{
    auto* lista = new QComboBox;
    for (const int indice : indices)
        lista->addItem(descripcion(indice), indice);
    // posicion is a place in the list, not a value; the value to store travels as item data.
    lista->setCurrentIndex(posicion);
    PonAjuste(rejilla, titulo, lista);
    return lista;
}

void ZCDlgConfigSerialPort::Init()
{
    setWindowIcon(GetGestorRecursos()->GetIcono(moDispositivoSerie));
    setWindowTitle(tr("Configuración de: %1").arg(m_objeto->GetNombre()));
    // May be null: the controls then keep their defaults and nothing is stored.
    m_dispositivo = GetGestorDispositivosSerie()->GetDispositivo(m_objeto->GetFullID());

    auto* columna = new QVBoxLayout(this);
    auto* rejilla = new QGridLayout;
    rejilla->setColumnStretch(1, 100);
    // The grid joins the dialog's layout before it is filled, so the controls, made without a
    // parent, get the dialog as theirs.
    columna->addLayout(rejilla);
    QStringList puertos;
    if (m_plataforma == 1) {
        GestorSerie::GetPortsWindows(puertos);
    } else { // and those that this computer has
        GestorSerie::GetPortsPosix(puertos);
        const QDir dispositivos(QStringLiteral("/dev"));
        // Device files are listed only with QDir::System. The names come without a path: ttyUSB0
        // becomes /dev/ttyUSB0 before it is compared, so a port already offered is not added
        // twice.
        for (const QString& nombre : dispositivos.entryList({"ttyACM*", "ttyAMA*", "ttyUSB*", "rfcomm*"}, QDir::System))
            if (!puertos.contains(dispositivos.filePath(nombre)))
                puertos.append(dispositivos.filePath(nombre));
    }
    m_puerto = new QComboBox;
    for (const QString& puerto : qAsConst(puertos))
        m_puerto->addItem(puerto, puerto);
    PonAjuste(rejilla, tr("Puerto:"), m_puerto);
    QList<int> indices;
    int posicion =
        m_plataforma == 1 ? GestorSerie::GetBaudRatesWindows(indices) : GestorSerie::GetBaudRatesPosix(indices);
    m_baudios = PonLista(rejilla, tr("Baudios:"), indices, posicion, GestorSerie::GetDescripcionBaudRate);
    posicion = GestorSerie::GetDataBits(indices);
    m_bits = PonLista(rejilla, tr("DataBits:"), indices, posicion, GestorSerie::GetDescripcionDataBits);
    posicion = GestorSerie::GetParitys(indices);
    m_paridad = PonLista(rejilla, tr("Paridad:"), indices, posicion, GestorSerie::GetDescripcionParity);
    posicion = GestorSerie::GetStopBits(indices);
    m_parada = PonLista(rejilla, tr("StopBits:"), indices, posicion, GestorSerie::GetDescripcionStopBits);
    posicion = GestorSerie::GetFlowControls(indices);
    m_flujo = PonLista(rejilla, tr("FlowControl:"), indices, posicion, GestorSerie::GetDescripcionFlowControl);
    m_timeout = new TodasLasTeclas<QDoubleSpinBox>;
    // The decimals go first, because setRange rounds to them: with the default of two, 0.001 would
    // become 0. The upper limit is the largest number of seconds that fits the quint32 in
    // ControlesToDispositivo.
    m_timeout->setDecimals(3);
    m_timeout->setRange(0.001, std::numeric_limits<quint32>::max());
    m_timeout->setValue(ZCRunDispositivoSerie().m_segundos);
    PonAjuste(rejilla, tr("Timeout(segs):"), m_timeout);

    columna->addSpacing(6);
    auto* pie = new QHBoxLayout;
    columna->addLayout(pie);
    auto* prueba = new QPushButton(tr("Test..."));
    auto* aceptar = new QPushButton(tr("Aceptar"));
    auto* cancelar = new QPushButton(tr("Cancelar"));
    aceptar->setDefault(true);
    pie->addWidget(prueba);
    pie->addStretch(1);
    pie->addWidget(aceptar);
    pie->addWidget(cancelar);
    connect(prueba, &QPushButton::clicked, this, &ZCDlgConfigSerialPort::testSerialPort);
    connect(aceptar, &QPushButton::clicked, this, &ZCDlgConfigSerialPort::accept);
    connect(cancelar, &QPushButton::clicked, this, &QDialog::reject);
    resize(sizeHint().width() * 4 / 3, sizeHint().height());
    DispositivoToControles();
}

/// What the list does not offer becomes one more entry: to look at a device does not change it.
static void EligeDato(QComboBox* lista, const QVariant& dato, const QString& descripcion)
{
    if (lista->findData(dato, Qt::UserRole, Qt::MatchExactly | Qt::MatchCaseSensitive) < 0)
        lista->addItem(descripcion.isEmpty() ? dato.toString() : descripcion, dato);
    // Searched again, as the entry may have just been added: a stored port COM12 that is not
    // offered ends up in the list and selected.
    lista->setCurrentIndex(lista->findData(dato, Qt::UserRole, Qt::MatchExactly | Qt::MatchCaseSensitive));
}

void ZCDlgConfigSerialPort::DispositivoToControles()
{
    // An empty port is taken as a device without settings, so the defaults stay.
    if (!m_dispositivo || m_dispositivo->m_puerto.isEmpty())
        return;
    EligeDato(m_puerto, m_dispositivo->m_puerto, m_dispositivo->m_puerto);
    EligeDato(m_baudios, int(m_dispositivo->m_baudios), GestorSerie::GetDescripcionBaudRate(m_dispositivo->m_baudios));
    EligeDato(m_bits, int(m_dispositivo->m_bits), GestorSerie::GetDescripcionDataBits(m_dispositivo->m_bits));
    EligeDato(m_paridad, int(m_dispositivo->m_paridad), GestorSerie::GetDescripcionParity(m_dispositivo->m_paridad));
    EligeDato(m_parada, int(m_dispositivo->m_parada), GestorSerie::GetDescripcionStopBits(m_dispositivo->m_parada));
    EligeDato(m_flujo, int(m_dispositivo->m_flujo), GestorSerie::GetDescripcionFlowControl(m_dispositivo->m_flujo));
    m_timeout->setValue(m_dispositivo->m_segundos + m_dispositivo->m_milisegundos / 1000.0);
    // Read back from the control, which limits and rounds: a stored timeout of 0 shows as 0.001.
    // If it still says 0.001 on the way back, the device keeps its 0.
    m_timeoutMostrado = m_timeout->value();
}

void ZCDlgConfigSerialPort::ControlesToDispositivo()
{
    if (!m_dispositivo)
        return;
    const auto elegido = [](const QComboBox* lista) { return quint8(lista->currentData().toInt()); };
    m_dispositivo->m_puerto = m_puerto->currentData().toString();
    m_dispositivo->m_baudios = elegido(m_baudios);
    m_dispositivo->m_bits = elegido(m_bits);
    m_dispositivo->m_paridad = elegido(m_paridad);
    m_dispositivo->m_parada = elegido(m_parada);
    m_dispositivo->m_flujo = elegido(m_flujo);
    // Until a device's settings are shown, m_timeoutMostrado is -1, below the range, so the
    // default timeout does get stored.
    if (m_timeout->value() == m_timeoutMostrado)
        return; // it may be one that cannot be shown
    // Rounded, since a product such as 1.001 * 1000 may fall just below the whole number; 64 bits,
    // since the largest timeout in milliseconds exceeds 32. So 2.5 gives 2500, then 2 s and 500
    // ms.
    const qint64 milisegundos = qRound64(m_timeout->value() * 1000);
    m_dispositivo->m_segundos = quint32(milisegundos / 1000);
    m_dispositivo->m_milisegundos = quint32(milisegundos % 1000);
}

void ZCDlgConfigSerialPort::accept()
{
    ControlesToDispositivo();
    if (m_dispositivo && m_plataforma == 0)
        m_dispositivo->SaveSettings();
    QDialog::accept();
}

void ZCDlgConfigSerialPort::testSerialPort()
{
    ControlesToDispositivo();
    // exec() runs its own event loop, in which this dialog may be destroyed and the test dialog
    // with it. The pointer is then null and deleting it does nothing.
    const QPointer<ZCDlgTestSerialPort> prueba(new ZCDlgTestSerialPort(this));
    if (prueba->Init(m_objeto))
        prueba->exec();
    delete prueba;
}

#include "moc_ZCDlgConfigSerialPort.cpp"
