#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/ComandosZatp.h"
#include "core/records/Claves.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCKeydirArray.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

/// The link breaks once in every operation: before, during and after the answer. Who reads or searches never notices;
/// what writes or runs is never sent twice, and is told when nobody knows what became of it.
class tst_enlace_cortado : public QObject
{
    Q_OBJECT
public slots:
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase();
    void operaciones_data();
    void operaciones();

private:
    std::unique_ptr<ClienteRibera> m_ribera;
    QStringList m_mensajes;
};

void tst_enlace_cortado::initTestCase()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::Salida2, this,
                                       SLOT(mensaje(QString, int)));
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_enlace_cortado::operaciones_data()
{
    QTest::addColumn<QString>("momento");
    for (const char* momento : {"antes", "durante", "despues"})
        QTest::newRow(momento) << QString(momento);
}

void tst_enlace_cortado::operaciones()
{
    QFETCH(QString, momento);
    using Id = ZCIdentificadorPrimario;
    const Id clientes("CLIENTES"), facturas("FACTURAS"), id("ID"), nombre("NAME"), notas("NOTAS");
    const Id palabras("PALABRAS"), compras("COMPRAS"), articulos("ARTICULOS"), foto("FOTO");
    ZCMainSucursalRunData* datos = nullptr;
    ZCMainSucursalRunApp* raiz = nullptr;
    unsigned int trn = 0;
    ZCRegFileInfo info;
    ZCTabladir lista, uno;
    uno.SetDirs({1, 2});
    QByteArray clave, claveCompras;
    ZCDato valor;
    std::unique_ptr<ZCRegistro> cliente, articulo, factura;
    const auto contador = [] {
        ZCIdentificadorRef ref;
        ref.SetID("ribera.zcd@ULTIMO_COBRO");
        return ref;
    }();
    const auto escribe = [&](bool (ZCMainSucursalRunData::*f)(unsigned int, ZCRegistro*)) {
        const QByteArray antes = cliente->GetBuffer();
        const zdir n = cliente->GetDir();
        const bool bien = (datos->*f)(trn, cliente.get());
        // After a lost link the record is as its caller left it.
        return bien || (cliente->GetBuffer() == antes && cliente->GetDir() == n && cliente->GetError() == 1)
                   ? bien
                   : throw Aviso{QString("the record has changed: %1").arg(cliente->GetError())};
    };

    struct Operacion
    {
        int comando;
        bool unaVez;
        std::function<bool()> haz;
    };
    const QList<Operacion> operaciones{
        {ComRun::UtilGetInfoTabla, false, [&] { return datos->LoadInfoTabla(clientes, info); }},
        {ComRun::FichaMultiLee, false, [&] { return datos->MultiLeerRegistros(cliente.get(), &uno); }},
        {ComRun::FichaLee, false,
         [&] {
             articulo->SetDir(1);
             return datos->LeerRegistro(articulo.get());
         }},
        {ComRun::ContGetObjeto, false, [&] { return datos->LoadCampoObjeto(articulo.get(), foto); }},
        {ComRun::ContMultiGetObjeto, false,
         [&] {
             QString contenido;
             articulo->GetCampo(articulo->GetDiseno().PosicionCampo(Id("DESCRIPCION")), contenido);
             return datos->LoadMultiCampoObjeto(articulos, {contenido}) &&
                    datos->GetCacheRegistros(articulos)->ContieneCampoObjeto(contenido);
         }},
        {ComRun::KeyBusca, false, [&] { return datos->BusKey(clientes, id, clave) == 3; }},
        {ComRun::KeyBuscaMultiLeeFicha, false,
         [&] {
             ZCKeyArray claves(clave.size()), faltan;
             claves.Add(clave);
             claves.Add(QByteArray(clave.size(), '\xFE'));
             return datos->BusKeyMultiLeerRegistros(cliente.get(), id, claves, lista, faltan) && lista.count() == 1 &&
                    faltan.count() == 1;
         }},
        {ComRun::KeyBuscaLeeFicha, false,
         [&] { return datos->BusLeeCual(clPrimera, clientes, id, {}, cliente.get()); }},
        {ComRun::KeyBuscaEntreLimites, false, [&] { return datos->BusTdParte(clientes, id, {}, lista); }},
        {ComRun::KeyBuscaTkEntreLimites, false,
         [&] {
             ZCKeydirArray claves;
             return datos->BusTkParte(clientes, id, {}, claves) && claves.count() > 0;
         }},
        {ComRun::KeyBuscaPorPalabras, false,
         [&] { return datos->BusTdPalabras(clientes, palabras, "BAR", true, lista); }},
        {ComRun::KeyBuscaPorTrozos, false,
         [&] { return datos->BusTdTrozosPalabras(articulos, Id("TROZOS"), "CAF", lista) && lista.count() > 0; }},
        {ComRun::KeyBuscaMultiFicha, false,
         [&] {
             ZCKeyArray claves(clave.size());
             claves.Add(clave);
             return datos->BusKeyMulti(clientes, id, claves, lista) && lista.count() == 1;
         }},
        {ComRun::BuscaAll, false, [&] { return datos->BusAll(clientes, lista); }},
        {ComRun::BuscaCampoIgual, false, [&] { return datos->BusCampoIgual(clientes, nombre, QString("x"), lista); }},
        {ComRun::KeyBuscaEntreLimitesIC, false, [&] { return datos->BusTdParteIC(compras, {}, lista); }},
        {ComRun::KeyBuscaIC, false, [&] { return datos->BusKeyCualIC(clPrimera, compras, {}, nullptr) > 0; }},
        {ComRun::VariableGet, false, [&] { return raiz->LeeVariableGlobal(contador, -1, valor); }},
        {ComRun::VariableSet, false, [&] { return raiz->SetVariableGlobal(contador, valor), true; }},
        {ComRun::IsEngancheActivo, false, [&] { return datos->IsEngancheActivo(); }},
        {ComRun::TrnIni, false, [&] { return datos->IniciarTransaccion("cortes", &trn); }},
        {ComRun::FichaBloqueaLee, false,
         [&] {
             cliente->SetDir(4);
             return datos->LockLeerRegistro(trn, cliente.get());
         }},
        {ComRun::FichaModificacion, true,
         [&] {
             cliente->SetCampo(cliente->GetDiseno().PosicionCampo(nombre), "Bar Cortado " + momento);
             return escribe(&ZCMainSucursalRunData::ModificarRegistro);
         }},
        {ComRun::FichaAlta, true,
         [&] {
             cliente = std::make_unique<ZCRegistro>(cliente->GetTabla());
             return escribe(&ZCMainSucursalRunData::AgregarRegistro);
         }},
        {ComRun::TrnNumeroOperaciones, false, [&] { return datos->GetNumeroDataOperacionesTransaccion(trn) > 0; }},
        {ComRun::FichaBaja, true,
         [&] {
             lista.LiberarAllBloques();
             datos->BusAll(clientes, lista);
             cliente->SetDir(lista.at(lista.count() - 1)); // the new one has no invoices
             return escribe(&ZCMainSucursalRunData::BorrarRegistro);
         }},
        {ComRun::RunProcesoSinOrigen, true,
         [&] { return raiz->ServerRunProcesoSinOrigen(Id("EMITIR_FACTURAS"), trn, nullptr, valor, nullptr, nullptr); }},
        {ComRun::RunProcesoFicha, true,
         [&] {
             factura->SetDir(1);
             return datos->LeerRegistro(factura.get()) &&
                    raiz->ServerRunProcesoFicha(Id("REPETIR_FACTURA"), trn, factura.get(), nullptr, valor, nullptr,
                                                nullptr);
         }},
        {ComRun::RunProcesoLista, true,
         [&] {
             return raiz->ServerRunProcesoLista(Id("CLASIFICAR_CLIENTES"), trn, &uno, nullptr, valor, nullptr, nullptr);
         }},
        {ComRun::TrnFin, true, [&] { return datos->FinalizarTransaccion(trn); }},
        {ComRun::TrnAbort, false,
         [&] { return datos->IniciarTransaccion("otra", &trn) && datos->AbortarTransaccion(trn); }},
        {ComRun::RunProcesoSinOrigenAsincrono, true,
         [&] { return raiz->ServerRunProcesoSinOrigen_Asincrono(Id("EMITIR_FACTURAS"), nullptr); }},
    };
    QStringList opciones;
    const auto orden = [](int comando) { return QStringLiteral("R%1").arg(comando, 2, 16, QLatin1Char('0')); };
    for (const Operacion& operacion : operaciones)
        opciones << "--fail" << orden(operacion.comando) + '=' + momento + "*1";
    m_ribera->Reinicia(opciones);
    const std::unique_ptr<ClienteRun> entra = m_ribera->Entra();
    QVERIFY(entra);
    raiz = entra->GetRaiz();
    datos = static_cast<ZCMainSucursalRunData*>(raiz->GetSucursalHija("ribera.zcd"));
    const ZCMapObjeto* tabla = datos->GetCaja()->GetObjeto(moTabla, clientes);
    cliente = std::make_unique<ZCRegistro>(tabla);
    articulo = std::make_unique<ZCRegistro>(datos->GetCaja()->GetObjeto(moTabla, articulos));
    factura = std::make_unique<ZCRegistro>(datos->GetCaja()->GetObjeto(moTabla, facturas));
    CalcularBufferClave(tabla, id, {ZCDato(QString("3"))}, clave, modoBusDesde);

    const bool contesta = momento == "despues";
    for (const Operacion& operacion : operaciones) {
        const QString cual = orden(operacion.comando);
        GetGestorSucursalesRun()->CierraSocketsAllSucursales(); // the server may be about to close it
        m_ribera->Peticiones();
        m_mensajes.clear();
        bool bien = false;
        try {
            bien = operacion.haz();
        } catch (const Aviso& aviso) {
            QFAIL(qPrintable(cual + ": " + aviso.texto));
        }
        const int veces = m_ribera->Peticiones().filter(QRegularExpression('^' + cual)).size();
        QVERIFY2(bien == (contesta || !operacion.unaVez), qPrintable(cual + QString::number(cliente->GetError())));
        QVERIFY2(veces == (contesta || operacion.unaVez ? 1 : 2), qPrintable(cual + ' ' + QString::number(veces)));
        // The refresh that follows some may meet the link that is just being closed.
        const QStringList dichos = m_mensajes.filter(QRegularExpression("^(?!.*RunControlRefresco)"));
        const QString dicho = dichos.join('\n');
        QVERIFY2(bien ? dicho.isEmpty() : dichos.size() == 1 && dicho.startsWith("Error de comunicación"),
                 qPrintable(cual + ": " + dicho));
    }
}

QTEST_MAIN(tst_enlace_cortado)
#include "tst_enlace_cortado.moc"
