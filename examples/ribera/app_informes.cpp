#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"

// What is printed. Measures are hundredths of an inch; a page is 740 wide.

struct Impreso
{
    const char* formula;
    int x;
    int y;
    int ancho;
    bool derecha = false;
    double puntos = 0; ///< more than the normal letter; then it is bold too
};

static void Seccion(ZCMapObjeto* informe, EMITipoSeccionInforme tipo, int alto, const std::vector<Impreso>& textos,
                    const char* agrupamiento = "", bool raya = false)
{
    QList<ZCMapObjeto*> hechas;
    ZCMapObjeto* seccion = tipo == secDetalle && BuscaSeccionesInforme(informe, tipo, hechas, {})
                               ? hechas.first()
                               : CreaSeccionInforme(informe, tipo, Id(agrupamiento));
    SetAnchoSeccionInforme(seccion, 740);
    SetAltoSeccionInforme(seccion, alto);
    for (const Impreso& texto : textos) {
        ZCMapObjeto* control = seccion->NewObjeto(moControlInforme);
        SetXControlInforme(control, texto.x);
        SetYControlInforme(control, texto.y);
        SetAnchoControlInforme(control, texto.ancho);
        SetAltoControlInforme(control, texto.puntos > 0 ? 30 : 18);
        SetContenidoControlInforme(control, Formula(texto.formula));
        SetAlineamientoHorizontalControlInforme(control, texto.derecha ? ahDerecha : ahIzquierda);
        if (texto.puntos > 0) {
            ZCFont fuente;
            fuente.setSistemaFont(true, false, false, false, texto.puntos);
            SetFuenteControlInforme(control, fuente);
        }
    }
    if (!raya)
        return;
    ZCMapObjeto* linea = seccion->NewObjeto(moControlInforme);
    SetTipoControlInforme(linea, tciFigura);
    SetTipoDeFiguraControlInforme(linea, figLineaHorizontal);
    SetYControlInforme(linea, alto - 4);
    SetAnchoControlInforme(linea, 740);
    SetAltoControlInforme(linea, 2);
}

static ZCMapObjeto* Logotipo(ZCMapObjeto* informe, ZCMapCaja* caja)
{
    QList<ZCMapObjeto*> cabeceras;
    BuscaSeccionesInforme(informe, secCabeceraDePagina, cabeceras, {});
    ZCMapObjeto* logotipo = cabeceras.first()->NewObjeto(moControlInforme);
    SetTipoControlInforme(logotipo, tciDibujoEstatico);
    SetDibujoControlInforme(logotipo, Ref(caja, moDibujo, "LOGO"));
    SetAnchoControlInforme(logotipo, 60);
    SetAltoControlInforme(logotipo, 60);
    SetAspectoDibujoControlInforme(logotipo, adProporcionar);
    return logotipo;
}

static ZCMapObjeto* NuevoInforme(ZCMapCaja* caja, const char* id, const char* nombre, const char* tabla)
{
    ZCMapObjeto* informe = Nuevo(caja, moInforme, id, nombre, Busca(caja, moTabla, tabla));
    SetSalidaInforme(informe, salPreliminar);
    return informe;
}

/// The lines of the invoices, each invoice on a page of its own, in the language of who prints it.
static ZCMapObjeto* Facturas(ZCMapCaja* caja)
{
    ZCMapObjeto* informe = NuevoInforme(caja, "FACTURAS", "Facturas", "LINEAS");
    SetCampoAgrupamientoInforme(Nuevo(informe, moAgrupamientoInforme, "FACTURA", "Factura"), Formula("#FACTURA"));
    Seccion(informe, secCabeceraDePagina, 80,
            {{"~ribera.zcd@EMPRESA", 72, 4, 400, false, 4},
             {"~ribera.zcd@DOMICILIO", 72, 36, 400},
             {"~ribera.zcd@NIF", 72, 54, 400}},
            "", true);
    Logotipo(informe, caja);
    Seccion(informe, secCabeceraDeAgrupamiento, 150,
            {{"~ribera.zcd@TEXTO_FACTURA+\" \"+#FACTURA.NUMERO", 0, 6, 360, false, 3},
             {"#FACTURA.FECHA", 0, 40, 200},
             {"~ribera.zcd@TEXTO_VENCE+\" \"+formatDate(#FACTURA.VENCIMIENTO,\"dd/MM/yyyy\")", 0, 60, 300},
             {"#FACTURA.CLIENTE.NAME", 400, 40, 340},
             {"#FACTURA.CLIENTE.DIRECCION", 400, 60, 340},
             {"#FACTURA.CLIENTE.CP+\" \"+#FACTURA.CLIENTE.POBLACION", 400, 80, 340},
             {"#FACTURA.CLIENTE.NIF", 400, 100, 340}},
            "FACTURA", true);
    Seccion(informe, secDetalle, 20,
            {{"#CANTIDAD", 0, 0, 60, true},
             {"#CONCEPTO", 80, 0, 380},
             {"formatNumber(#PRECIO,2)", 460, 0, 80, true},
             {"if(#DESCUENTO>0,toText(#DESCUENTO)+\" %\",\"\")", 550, 0, 80, true},
             {"formatNumber(#IMPORTE,2)", 640, 0, 100, true}});
    Seccion(informe, secPieDeAgrupamiento, 110,
            {{"~ribera.zcd@TEXTO_BASE", 440, 10, 180},
             {"formatNumber(#FACTURA.BASE,2)", 640, 10, 100, true},
             {"~ribera.zcd@TEXTO_IVA", 440, 30, 180},
             {"formatNumber(#FACTURA.CUOTA,2)", 640, 30, 100, true},
             {"~ribera.zcd@TEXTO_TOTAL", 440, 52, 180, false, 2},
             {"formatNumber(#FACTURA.TOTAL,2)+\" €\"", 600, 52, 140, true, 2},
             {"~ribera.zcd@TEXTO_GRACIAS", 0, 60, 400}},
            "FACTURA");
    return informe;
}

static ZCMapObjeto* Saldos(ZCMapCaja* caja)
{
    ZCMapObjeto* informe = NuevoInforme(caja, "SALDOS", "Saldos de clientes", "CLIENTES");
    PonVariable(informe, "SUMA", tvNumerico, 2);
    ZCMapObjeto* calculo = Nuevo(informe, moCalculoInforme, "SUMA", "Suma de los saldos");
    SetFormulaCalculoInforme(calculo, Formula("#SALDO"));
    SetVariableCalculoInforme(calculo, Id("SUMA"));
    Seccion(informe, secCabeceraDePagina, 90,
            {{"\"Saldos de clientes\"", 72, 4, 400, false, 4},
             {"today()", 640, 10, 100, true},
             {"\"Cliente\"", 0, 66, 300},
             {"\"Teléfono\"", 400, 66, 120},
             {"\"Saldo\"", 600, 66, 140, true}},
            "", true);
    Logotipo(informe, caja);
    Seccion(informe, secDetalle, 20,
            {{"#NAME", 0, 0, 390}, {"#TELEFONO", 400, 0, 120}, {"formatNumber(#SALDO,2)", 600, 0, 140, true}});
    Seccion(informe, secPieDeInforme, 40, {{"formatNumber(SUMA,2)+\" €\"", 600, 8, 140, true, 2}});
    Seccion(informe, secPieDePagina, 24, {{"\"Página \"+sysPageCurrent+\" de \"+sysPageLast", 0, 4, 740, true}});
    return informe;
}

void AplicacionInformes(ZCMapCaja* caja)
{
    const ZCMapObjeto* todas = Busca(caja, moProceso, "TODAS_LAS_FACTURAS");
    const ZCMapObjeto* lineas =
        Plurales(caja, "LINEAS_DE_FACTURAS", "Líneas de las facturas", "FACTURAS", "LINEAS_ID", odLista);
    Accion(caja, "IMPRIMIR_FACTURAS", "Imprimir facturas", "INFORME",
           {Total(todas), Total(lineas), Total(Facturas(caja))});
    Accion(caja, "SALDOS", "Saldos de clientes", "INFORME",
           {Total(caja, moProceso, "TODOS_LOS_CLIENTES"), Total(Saldos(caja))}, "Lo que debe cada cliente");
}
