#pragma once

#include "clientgui/runner/LanzarObjeto.h"
#include "tests/clientgui/grids/BancoRejillas.h"

#include <QProcess>

/// For tests of reports: the sample solution with invoices of any length, and what a reader of PDF finds in a file.
class BancoInformes : protected BancoRejillas
{
protected:
    struct Linea
    {
        QString concepto;
        int cantidad;
        double precio;
        double descuento;
        int iva;
    };

    /// Issued, with its number.
    Ficha NuevaFactura(const QString& numero, const QList<Linea>& lineas, const QString& observaciones = {})
    {
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", 1).Pon("FECHA", QDate(2026, 12, 1)).Pon("FORMA_PAGO", "T30");
        factura.Pon("VENCIMIENTO", QDate(2026, 12, 31)).Pon("ESTADO", "P");
        if (!observaciones.isEmpty())
            factura.PonTexto("OBSERVACIONES", observaciones);
        m_otro->Agrega(factura);
        int n = 0;
        for (const Linea& linea : lineas)
            m_otro->Agrega(m_otro->Nueva("LINEAS")
                               .Pon("FACTURA", factura.Texto("ID"))
                               .Pon("ID", ++n)
                               .Pon("ARTICULO", m_otro->Lee("ARTICULOS", "ID").first().Texto("ID"))
                               .Pon("CONCEPTO", linea.concepto)
                               .Pon("CANTIDAD", linea.cantidad)
                               .Pon("PRECIO", QVariant(linea.precio))
                               .Pon("DESCUENTO", QVariant(linea.descuento))
                               .Pon("IVA", linea.iva));
        m_otro->Bloquea(factura);
        factura.Pon("ESTADO", "E").Pon("NUMERO", numero);
        m_otro->Modifica(factura);
        m_otro->Confirma();
        return factura;
    }

    /// The records of a table for which `cual` holds.
    std::unique_ptr<ZCProcesadorListaClient> Lista(const char* tabla, const char* indice,
                                                   const std::function<bool(Ficha&)>& cual = {})
    {
        auto lista = std::make_unique<ZCProcesadorListaClient>(m_cliente->NuevaFicha(tabla).release());
        ZCTabladir dirs;
        for (Ficha& ficha : m_otro->Lee(tabla, indice)) {
            if (!cual || cual(ficha))
                dirs.Add(ficha.GetRegistro().GetDir());
        }
        lista->SetTabladir(dirs);
        return lista;
    }
    static const ZCMapObjeto* Informe(const char* informe)
    {
        ZCIdentificadorRef id;
        id.Componer("ribera.zca", ZCIdentificadorPrimario(informe));
        return GetEstibador()->GetObjeto(moInforme, id);
    }
    QString Ruta(const char* nombre) const
    {
        const QString carpeta = qEnvironmentVariable("FOTOS", m_carpeta.path());
        return carpeta + '/' + nombre;
    }
    bool EnPdf(const char* informe, ZCProcesadorListaClient& lista, const QString& ruta)
    {
        return ImprimeInforme(&lista, Informe(informe), {DestinoInforme::Fichero, nullptr, ruta, true}, nullptr);
    }
    /// As it stands on the pages, from top to bottom.
    static QString Texto(const QString& pdf)
    {
        QProcess lector;
        lector.start("pdftotext", {"-layout", pdf, "-"});
        return lector.waitForFinished() ? QString::fromUtf8(lector.readAllStandardOutput()) : QString();
    }

    QTemporaryDir m_carpeta;
};
