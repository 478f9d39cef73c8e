#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Lupa.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCFoundMapObjetos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/ZCInstruInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCIdentificadorTotalConUsos.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Renames, uses, search and validation over a data box and an application box that inherits it.
class TestAnalisis : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void aRenameIsFollowedEverywhere();
    void aRenameChangesNothingElse();
    void fieldFormsFollowTheTable();
    void aBoxWithoutLockKeepsItsTexts();
    void usesAreFoundWithTheirPlaces();
    void searchFindsPlaces();
    void validationNamesWhatIsMissing();

private:
    static ZCMapObjeto* Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id);
    static QByteArray Bytes(const ZCMapObjeto*);
    static QStringList Errores(const ZCMapObjeto*);

    ZCMapCajaDatos* datos = nullptr;
    ZCMapCajaAplicacion* aplicacion = nullptr;
    ZCMapObjeto *tabla = nullptr, *nombre = nullptr, *iva = nullptr;
    ZCMapObjeto *formulario = nullptr, *control = nullptr, *total = nullptr, *conexion = nullptr, *ajeno = nullptr;
};

ZCMapObjeto* TestAnalisis::Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* o = en->NewObjeto(kind);
    o->SetIdentificadorOnly(Id(id), false);
    return o;
}

QByteArray TestAnalisis::Bytes(const ZCMapObjeto* o)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    o->SaveBinary(s);
    return bytes;
}

QStringList TestAnalisis::Errores(const ZCMapObjeto* o)
{
    ZCMapErrorInfo info(o->GetTipo(), o->GetIdentificador(), nullptr);
    o->GetErrores(&info);
    QStringList textos;
    std::function<void(const ZCMapErrorInfo&)> recorre = [&](const ZCMapErrorInfo& nodo) {
        for (const auto& error : nodo.GetErroresPropiedades())
            textos.append(QStringLiteral("%1 %2 %3").arg(nodo.GetIdentificador().GetTexto()).arg(error.first).arg(error.second));
        for (const ZCMapErrorInfo* sub : nodo.GetSubObjetos())
            recorre(*sub);
    };
    recorre(info);
    return textos;
}

void TestAnalisis::init()
{
    datos = GetEstibador()->NewCajaDatos();
    datos->SetIdentificador(QStringLiteral("datos.zcd"));
    aplicacion = GetEstibador()->NewCajaAplicacion();
    aplicacion->SetIdentificador(QStringLiteral("app.zca"));
    QVERIFY(aplicacion->AddCajaHeredada(datos));

    tabla = Nuevo(datos, moTabla, "CLIENTES");
    nombre = Nuevo(tabla, moCampo, "NOMBRE");
    iva = Nuevo(datos, moConstante, "IVA");

    formulario = Nuevo(aplicacion, moFormulario, "FICHA");
    static_cast<ZCMapObjDeTabla*>(formulario)->SetIdTabla(tabla->GetFullID());
    total = Nuevo(formulario, moVariable, "TOTAL");
    control = Nuevo(formulario, moControl, "TEXTO");
    SetTipoControl(control, ctCajaDeTexto);
    SetContenidoControl(control, ZCFormula(QStringLiteral("# nombre + TOTAL + ~datos.zcd@IVA + \"NOMBRE TOTAL IVA\"")));
    conexion = Nuevo(formulario, moEventoConnect, "CONEXION");
    SetIDCompuestoControlEventoConnect(conexion, QStringLiteral("TEXTO"));
    ajeno = Nuevo(aplicacion, moFormulario, "AJENO");
    Nuevo(ajeno, moVariable, "TOTAL");
    SetContenidoControl(Nuevo(ajeno, moControl, "TEXTO"), ZCFormula(QStringLiteral("TOTAL")));
}

void TestAnalisis::aRenameIsFollowedEverywhere()
{
    QVERIFY(nombre->SetIdentificador(Id("TITULO"), false));
    QVERIFY(total->SetIdentificador(Id("SUMA"), false));
    QVERIFY(iva->SetIdentificador(Id("IMPUESTO"), false));
    QCOMPARE(GetContenidoControl(control).GetTexto(),
             QStringLiteral("# TITULO + SUMA + ~datos.zcd@IMPUESTO + \"NOMBRE TOTAL IVA\""));

    QVERIFY(control->SetIdentificador(Id("CAJA"), false));
    QCOMPARE(GetIDCompuestoControlEventoConnect(conexion), QStringLiteral("CAJA"));

    QVERIFY(tabla->SetIdentificador(Id("SOCIOS"), false));
    QCOMPARE(GetIdTablaAsociada(formulario).GetTexto(), QStringLiteral("datos.zcd@SOCIOS"));
}

void TestAnalisis::aRenameChangesNothingElse()
{
    const QByteArray antes = Bytes(ajeno);
    QVERIFY(total->SetIdentificador(Id("SUMA"), false));
    QVERIFY(nombre->SetIdentificador(Id("TITULO"), false));
    QVERIFY(control->SetIdentificador(Id("CAJA"), false));
    QCOMPARE(Bytes(ajeno), antes);
}

void TestAnalisis::fieldFormsFollowTheTable()
{
    ZCIdentificadorRef campo;
    QVERIFY(campo.SetID("datos.zcd@CLIENTES.NOMBRE"));
    QVERIFY(GetEstibador()->OnChangeIDCampo(campo, Id("TITULO")));
    QVERIFY(GetContenidoControl(control).GetTexto().startsWith(QStringLiteral("# TITULO + TOTAL")));
    QVERIFY(!GetEstibador()->OnChangeIDCampo(campo, Id("TITULO")));
}

void TestAnalisis::aBoxWithoutLockKeepsItsTexts()
{
    aplicacion->SetBloqueada(false);
    const QByteArray antes = Bytes(formulario);
    bool negado = false;
    try {
        formulario->OnChangeIDMapObjeto(nombre, Id("TITULO"));
    } catch (const char*) {
        negado = true;
    }
    QVERIFY(negado);
    QCOMPARE(Bytes(formulario), antes);
    QVERIFY(!ajeno->OnChangeIDMapObjeto(nombre, Id("TITULO")));
    aplicacion->SetBloqueada(true);
}

void TestAnalisis::usesAreFoundWithTheirPlaces()
{
    const auto sitios = [this](const ZCMapObjeto* usado) {
        QStringList textos;
        ZCIdentificadorTotalConUsos usos;
        formulario->UsasElObjeto(usado, usos);
        for (const ZCInspectorUsoItem& uso : qAsConst(usos.usos))
            textos.append(QStringLiteral("%1:%2").arg(uso.objeto->GetIdentificador().GetTexto()).arg(uso.propiedad));
        return textos.join(QLatin1Char(' '));
    };
    const QString contenido = QStringLiteral("TEXTO:%1").arg(Control_Contenido);
    QCOMPARE(sitios(nombre), contenido);
    QCOMPARE(sitios(total), contenido);
    QCOMPARE(sitios(iva), contenido);
    QCOMPARE(sitios(control), QStringLiteral("CONEXION:0"));
    QVERIFY(formulario->UsasElObjeto(nombre) && !ajeno->UsasElObjeto(nombre) && !ajeno->UsasElObjeto(total));

    QList<ZCIdentificadorTotal> usuarios;
    GetEstibador()->GetCaja(QStringLiteral("app.zca"))->GetObjetosQueLoUsan(ZCIdentificadorTotal(moTabla, tabla->GetFullID()), usuarios);
    QCOMPARE(usuarios, QList<ZCIdentificadorTotal>{ZCIdentificadorTotal(moFormulario, formulario->GetFullID())});
}

void TestAnalisis::searchFindsPlaces()
{
    ZCFoundMapObjetos hallados;
    aplicacion->GetObjetosByContent(QStringLiteral("clientes"), hallados, Qt::CaseInsensitive);
    QCOMPARE(hallados.GetItems().size(), 1);
    QVERIFY(hallados.GetItems().first()->objeto == formulario);
    QCOMPARE(hallados.GetItems().first()->sitios, QList<int>{ZCFoundMOItem::sitioTabla});

    hallados.clear();
    formulario->GetObjetosByContent(QStringLiteral("TEXTO"), hallados, Qt::CaseSensitive);
    QCOMPARE(hallados.find(control)->sitios, QList<int>{ZCFoundMOItem::sitioIdentificador});
    QCOMPARE(hallados.find(conexion)->sitios, QList<int>{0});
}

void TestAnalisis::validationNamesWhatIsMissing()
{
    QCOMPARE(Errores(control), QStringList());
    SetContenidoControl(control, ZCFormula(QStringLiteral("#NOMBRES")));
    QCOMPARE(Errores(control), QStringList{QStringLiteral("TEXTO %1 Error: Campo inexistente NOMBRES").arg(Control_Contenido)});

    ZCMapObjeto* vacia = Nuevo(datos, moTabla, "VACIA");
    QCOMPARE(Errores(vacia), QStringList{QStringLiteral("VACIA %1 Ninguno").arg(Tabla_NumeroCampos)});

    static_cast<ZCMapObjDeTabla*>(ajeno)->SetIdTabla(ZCIdentificadorRef());
    ZCMapObjeto* lupa = Nuevo(aplicacion, moLupa, "LUPA");
    QVERIFY(Errores(lupa).contains(QStringLiteral("LUPA -1 sin tabla")));
    static_cast<ZCMapObjDeTabla*>(lupa)->SetIdTabla(vacia->GetFullID());
    SetFormularioLupa(lupa, formulario->GetFullID());
    QVERIFY(Errores(lupa).contains(QStringLiteral("LUPA 0 No pertenece a la misma tabla que la lupa")));

    // What is switched off is not checked, and a clean object leaves no node behind.
    ZCMapObjeto* proceso = Nuevo(aplicacion, moProceso, "PROCESO");
    ZCMapObjeto* instruccion = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(instruccion, ciMensaje);
    SetParamInstruccion(instruccion, 1, QStringLiteral("#NADA+"));
    const bool conError = !Errores(proceso).isEmpty();
    SetDesactivadaInstruccion(instruccion, true);
    QVERIFY(conError && Errores(proceso).isEmpty());
}

QTEST_MAIN(TestAnalisis)
#include "tst_analisis.moc"
