/*
 * Runs the random cases of AlAzar against a real server, through the remote protocol calls. An
 * adapter turns every store operation into such calls within one open transaction, whose number it
 * keeps between them. Ends and undos are sometimes real and sometimes only a step back inside the
 * transaction that stays open, so the same cases exercise both ways.
 */
#include "SolucionDePrueba.h"

#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "tests/core/records/CasosAlAzar.h"
#include "tests/core/values/Semillas.h"

#include <QTest>

namespace {

class AlmacenEnServidor : public AlAzar::Almacen
{
public:
    AlmacenEnServidor(std::unique_ptr<AlAzar::Esquema>& esquema, const QVector<AlAzar::Regla>& reglas)
    {
        esquema = std::make_unique<AlAzar::Esquema>(m_solucion.GetCajaDatos(), reglas);
        if (m_servidor.Arranca())
            m_persona = SolucionDePrueba::Conecta(m_url = m_servidor.GetUrl(), m_solucion.Instala(m_servidor.GetUrl()));
        // m_persona is still empty if the server did not start, and then no transaction is asked
        // for.
        if (m_persona.isEmpty() || RemotoRunTrnIni(m_url, m_persona, "prueba", m_trn))
            qFatal("no server");
    }
    int Agrega(ZCRegistro& registro) override { return RemotoRunFichaAlta(m_url, m_persona, m_trn, registro); }
    int Modifica(const ZCMapObjeto* tabla, zdir n, const std::function<void(ZCRegistro&)>& pon) override
    {
        ZCRegistro registro(tabla);
        registro.SetDir(n);
        // The record is locked and read before pon runs, so the change is made on its present
        // contents. On an error pon is not called and nothing is written.
        if (const int error = RemotoRunFichaBloqueaLee(m_url, m_persona, m_trn, registro))
            return error;
        pon(registro);
        return RemotoRunFichaModificacion(m_url, m_persona, m_trn, registro);
    }
    int Elimina(const ZCMapObjeto* tabla, zdir n) override
    {
        ZCRegistro registro(tabla);
        registro.SetDir(n);
        if (const int error = RemotoRunFichaBloqueaLee(m_url, m_persona, m_trn, registro))
            return error;
        return RemotoRunFichaBaja(m_url, m_persona, m_trn, registro);
    }
    void Recorre(const ZCMapObjeto* tabla, const std::function<void(const ZCRegistro&)>& f) override
    {
        ZCTabladir lista;
        ZCRegistro uno(tabla);
        RemotoRunBuscaAll(m_url, m_persona, tabla->GetIdentificador(), lista);
        // The same record is filled again for each address, so f has to take what it needs before
        // it returns.
        RemotoRunFichaMultiLee(m_url, m_persona, lista, uno, [&] { f(uno); });
    }
    // Odd calls keep the transaction. If call 1 accepts 3 operations, m_operaciones becomes 3; if
    // call 2 undoes, it is even but goes back to 3 as well, since an abort would also lose what
    // was accepted. An even call that accepts ends the transaction for good.
    void Termina(bool deshace) override
    {
        // Every other time the transaction stays open.
        if (const bool sigue = ++m_finales % 2; deshace ? sigue || m_operaciones : sigue) {
            if (deshace ? RemotoRunTrnVuelve(m_url, m_persona, m_trn, m_operaciones)
                        : RemotoRunTrnNumeroOperaciones(m_url, m_persona, m_trn, m_operaciones))
                qWarning("the transaction did not go back");
            return;
        }
        // The transaction begun below has no operations yet to go back to.
        m_operaciones = 0;
        if (deshace ? RemotoRunTrnAbort(m_url, m_persona, m_trn) : RemotoRunTrnFin(m_url, m_persona, m_trn))
            qWarning("the transaction did not end");
        RemotoRunTrnIni(m_url, m_persona, "prueba", m_trn);
    }

private:
    SolucionDePrueba m_solucion;
    ServidorReal m_servidor;
    QString m_url, m_persona;
    unsigned int m_trn = 0;
    unsigned int m_operaciones = 0; ///< in it, that stay
    int m_finales = 0;
};

} // namespace

/// The cases of tst_reglas_al_azar on a server.
class tst_servidor_al_azar : public QObject
{
    Q_OBJECT
private slots:
    void enServidor();
};

void tst_servidor_al_azar::enServidor()
{
    const AlAzar::CreaAlmacen crea = [](std::unique_ptr<AlAzar::Esquema>& esquema,
                                        const QVector<AlAzar::Regla>& reglas) {
        return std::make_unique<AlmacenEnServidor>(esquema, reglas);
    };
    for (const uint semilla : Semillas(10)) {
        const QString mal = AlAzar::Prueba(semilla, crea);
        QVERIFY2(mal.isEmpty(), qPrintable(mal));
    }
}

QTEST_GUILESS_MAIN(tst_servidor_al_azar)
#include "tst_servidor_al_azar.moc"
