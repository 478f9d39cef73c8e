#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QLineEdit>
#include <QtTest>

/// People at work in the forms of the sample solution, with a real server.
class tst_formulario : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanup();
    void seEditaYSeGuarda();

private:
    /// A form of the solution on a stored record, or on a new one.
    std::unique_ptr<ZCFormularioDlg> Abre(const char* formulario, const char* tabla, zdir n);
    template<class W>
    W* Control(const char* id)
    {
        return qobject_cast<W*>(m_formulario->GetControl(QString::fromLatin1(id)));
    }
    void Teclea(const char* control, const QString& texto);
    void Pulsa(const char* boton) { QTest::mouseClick(Control<QAbstractButton>(boton), Qt::LeftButton); }

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    QPointer<ZCPVControlFormulario> m_formulario;
    QStringList m_mensajes;
};

void tst_formulario::initTestCase()
{
    QString motivo;
    try {
        m_ribera = std::make_unique<ClienteRibera>();
        m_cliente = m_ribera->Entra(&motivo);
    } catch (const Aviso& aviso) {
        motivo = aviso.texto;
    }
    QVERIFY2(m_cliente, qPrintable(motivo));
}

void tst_formulario::cleanup() { m_mensajes.clear(); }

std::unique_ptr<ZCFormularioDlg> tst_formulario::Abre(const char* formulario, const char* tabla, zdir n)
{
    std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla);
    if (n ? !ficha->Leer(n) : false)
        return nullptr;
    if (!n)
        ficha->InitContenidos();
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario(formulario));
    procesador->InitObjetoMain(GetEstibador()->GetObjeto(moFormulario, id));
    auto dialogo = std::make_unique<ZCFormularioDlg>(nullptr);
    if (!dialogo->InitProcesador(procesador))
        return nullptr;
    m_formulario = qobject_cast<ZCPVControlFormulario*>(dialogo->GetPVC());
    dialogo->show();
    return QTest::qWaitForWindowExposed(dialogo.get()) ? std::move(dialogo) : nullptr;
}

void tst_formulario::Teclea(const char* control, const QString& texto)
{
    auto* linea = Control<QLineEdit>(control);
    QVERIFY(linea);
    linea->setFocus();
    linea->selectAll();
    QTest::keyClicks(linea, texto);
}

void tst_formulario::seEditaYSeGuarda()
{
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(dialogo);
    Teclea("POBLACION", "Haro");
    if (!qEnvironmentVariableIsEmpty("FOTOS"))
        dialogo->grab().save(qEnvironmentVariable("FOTOS") + "/cliente.png");
    m_ribera->Peticiones();
    Pulsa("ACEPTAR");
    QTRY_COMPARE(dialogo->result(), int(QDialog::Accepted));
    qDebug() << m_ribera->Peticiones();

    Sesion otra(m_ribera->GetAcceso());
    QCOMPARE(otra.LeeUna("CLIENTES", "ID", "1").Texto("POBLACION"), QString("Haro"));
}

QTEST_MAIN(tst_formulario)
#include "tst_formulario.moc"
