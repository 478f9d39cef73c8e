#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/values/ZCIdentificadorRef.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

/// How a client signs in and gets the solution with all its boxes.
class tst_entrar : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void entra();

private:
    std::unique_ptr<ClienteRibera> m_ribera;
};

void tst_entrar::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_entrar::entra()
{
    QString motivo;
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra(&motivo);
    QVERIFY2(cliente, qPrintable(motivo));
    qDebug() << m_ribera->Peticiones();
    ZCMainSucursalRunApp* raiz = cliente->GetRaiz();
    QCOMPARE(raiz->GetInstancia()->m_idCaja, QString("ribera.zca"));
    QVERIFY(raiz->GetSucursalHija("ribera.zcd"));
}

QTEST_MAIN(tst_entrar)
#include "tst_entrar.moc"
